using static TobHelper.LocalizationKey;

namespace Sproutmere.Pinball;

/// <summary>Sells balls in three sizes.</summary>
public sealed class RefreshBallPopup : IPopup, IOnDemand
{
    protected internal override IReadOnlyList<Enum> Spotlights => [PinballRewardType.Ball];

    public static SceneObject Template() => Ui.Popup<RefreshBallPopup>(_ =>
    [
        Ui.Title(refresh_balls_title),
        Ui.Sentence(pinballs_empty, 36),
        Ui.Row(24, Align.Stretch,
            RefreshBallView.Template(0, Rarity.Uncommon, ButtonColor.Green).Grow(),
            RefreshBallView.Template(1, Rarity.Rare, ButtonColor.Green).Grow(),
            RefreshBallView.Template(2, Rarity.Epic, ButtonColor.Gold).Grow()),
    ]);
}

/// <summary>Balls that are for sale.</summary>
public sealed class RefreshBallView : Component
{
    private readonly Label _amountText = Ui.Label("", 72);
    private readonly Label _bonusValText = Ui.Gain("", 40);
    private readonly Label _priceText = Ui.Label("", 44);
    private int _number;
    private BaseButton _buyButton;
    private RefreshBallManager _manager;

    public static RefreshBallView Template(int number, Rarity color, ButtonColor buttonColor) => Ui.View<RefreshBallView>(view =>
    {
        view._number = number;
        view._buyButton = Ui.Button(view._priceText, buttonColor);
        return Ui.Column(0, Align.Stretch,
                Ui.Area(Ui.Rays(330, Color.White.WithAlpha(0.5f)), Ui.Image($"pinball/ball-heap-{number + 1}").Size(210)).Height(250),
                view._amountText, view._bonusValText.Height(52), Ui.Space(), view._buyButton.Height(104))
            .On(Art.Get("icons/rarity/square-common").Of(color).Name, new(18, 20, 18, 26)).Height(520);
    });

    public void Construct(RefreshBallManager manager) => _manager = manager;

    protected override void OnCreated() => _buyButton.Clicked += Buy;

    protected override void OnEnabled()
    {
        var offer = _manager.Offers[_number];
        _priceText.Text = _manager.GetPrice(offer);
        _amountText.Text = $"{offer.amount:N0}";
        _bonusValText.Text = offer.bonus > 0 ? $"+{offer.bonus}" : "";
    }

    private void Buy()
    {
        _buyButton.Interactable = false;
        _manager.Purchase(_manager.Offers[_number], result =>
        {
            _buyButton.Interactable = true;
            if (result.IsSuccess)
                Object.FindAbove<IPopup>().Hide();
        });
    }
}
