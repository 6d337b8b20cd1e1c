using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>Asks for confirmation before the shop takes gems or other currencies.</summary>
public sealed class ConfirmPurchasePopup : IPopup
{
    private SceneObject _goods;
    private Label _titleText;
    private PriceButton _confirmButton;
    private Action<bool> _onConfirmResolved;
    private bool _isConfirmed;
    private Currency _cost;

    protected internal override IReadOnlyList<Enum> Spotlights => [_cost.type];
    protected override BaseButton CautiousButton => _confirmButton;

    public static SceneObject Template() => Ui.Popup<ConfirmPurchasePopup>(popup =>
    [
        Ui.Title(confirm_purchase_title, "blue"),
        Ui.Column(16,
            popup._goods = Ui.Area().Size(640, 430),
            popup._titleText = Ui.Sentence("", 40)).On("ui/panel-inset", new(20, 30, 20, 34)),
        popup._confirmButton = Ui.PriceButton(buy, ButtonColor.Gold).Width(450).Unstretched(),
    ], width: 800);

    public void Construct(SignalBus signalBus) => signalBus.Subscribe<ShowConfirmPurchasePopupSignal>(OnAsked);

    protected override void OnInit() => _confirmButton.Clicked += () =>
    {
        _isConfirmed = true;
        Hide();
    };

    protected override void OnHide() => Answer(_isConfirmed);

    private void OnAsked(ShowConfirmPurchasePopupSignal signal)
    {
        Answer(false); // callbacks that are still waiting
        (_onConfirmResolved, _isConfirmed, _cost) = (signal.onConfirmResolved, false, signal.cost);
        _titleText.Text = signal.title;
        _titleText.Object.Active = signal.title.Length > 0;
        _confirmButton.SetPrice(signal.cost.type, signal.cost.amount);
        ShowGoods(signal);
        Show();
    }

    private void ShowGoods(ShowConfirmPurchasePopupSignal signal)
    {
        _goods.DestroyChildren();
        _goods.With(Ui.Rays(500));
        if (signal.previewReward is { type: RewardType.Cards } cards)
        {
            var card = Ui.RewardCard();
            _goods.With(Ui.Scaled(1.2f, card));
            card.SetReward(cards, isOwned: false);
        }
        else
        {
            _goods.With(
                Ui.Image(signal.icon).Size(300).At(top: 0),
                Ui.Label(signal.amount, 72).At(bottom: 0));
        }
    }

    private void Answer(bool isConfirmed) => Interlocked.Exchange(ref _onConfirmResolved, null)?.Invoke(isConfirmed);
}

/// <param name="title">The name of the goods; may be empty.</param>
/// <param name="onConfirmResolved">Runs exactly once, however the popup is closed.</param>
public readonly record struct ShowConfirmPurchasePopupSignal(
    string title, string amount, Currency cost, Picture icon, Action<bool> onConfirmResolved)
{
    /// <summary>Cards are shown together with those that the player already has.</summary>
    public RewardData previewReward { get; init; }
}
