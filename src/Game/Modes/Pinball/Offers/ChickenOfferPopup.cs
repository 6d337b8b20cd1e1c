using static TobHelper.LocalizationKey;

namespace Sproutmere.Pinball;

/// <summary>One of three packs, from the hen on the frame.</summary>
public sealed class ChickenOfferPopup : IPopup, IOnDemand
{
    private readonly Label _titleText = Ui.Label("", new TextStyle { Size = 60, LineSpacing = 0.8f });
    private readonly RemainingTimeLabel _timerText = Ui.Countdown(54);
    private ChickenOfferManager _manager;

    public static SceneObject Template() => Ui.Popup<ChickenOfferPopup>(popup =>
    {
        var hen = Ui.Figure("chicken", 230).Also(new Animator { IsUnscaled = true }).Free().CentreAt(110, -4);
        hen.Swap("eyes", "face/eyes-happy");
        return
        [
            Ui.Area(hen).Height(0),
            popup._titleText.Also(new LanguageListener(popup.WriteTitle)),
            Ui.Area(popup._timerText).Height(60),
            ChickenOfferView.Template(0, Rarity.Uncommon, ButtonColor.Green),
            ChickenOfferView.Template(1, Rarity.Rare, ButtonColor.Green),
            ChickenOfferView.Template(2, Rarity.Epic, ButtonColor.Gold),
        ];
    });

    public void Construct(ChickenOfferManager manager) => _manager = manager;

    protected override void OnBeforeShow()
    {
        WriteTitle();
        _timerText.SetRemainingTimeFetcher(_manager.GetRemainingTime);
    }

    private void WriteTitle() => _titleText.Text =
        $"{LocalizationService.Get(choose_your, CaseStyle.UpperCase)}<br><color=#FFC300><size=110>{LocalizationService.Get(offer, CaseStyle.UpperCase)}</size></color>";
}

/// <summary>A pack of the hen.</summary>
public sealed class ChickenOfferView : Component
{
    private readonly Label _priceText = Ui.Label("", 44);
    private readonly Row _rewards = Ui.Row(12);
    private int _number;
    private BaseButton _buyButton;
    private ChickenOfferManager _manager;
    private RewardManager _rewardManager;

    public static ChickenOfferView Template(int number, Rarity color, ButtonColor buttonColor) => Ui.View<ChickenOfferView>(view =>
    {
        view._number = number;
        view._buyButton = Ui.Button(view._priceText, buttonColor);
        return Ui.Row(12, view._rewards, Ui.Space(), view._buyButton.Size(200, 116))
            .On(Art.Get("icons/rarity/square-common").Of(color).Name, new(22, 20, 18, 28)).Height(196);
    });

    public void Construct(ChickenOfferManager manager, RewardManager rewardManager) => (_manager, _rewardManager) = (manager, rewardManager);

    protected override void OnCreated() => _buyButton.Clicked += Buy;

    protected override void OnEnabled()
    {
        var offer = _manager.Offers[_number];
        _priceText.Text = _manager.GetPrice(offer);
        _rewardManager.Show(_rewards, offer.rewards, 124);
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
