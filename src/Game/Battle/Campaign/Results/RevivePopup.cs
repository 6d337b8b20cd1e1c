using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>
/// After the last farm has fallen, the player can rebuild it for a limited time. The battle is paused meanwhile, and the time too
/// while the player watches an ad or looks at another popup.
/// </summary>
public sealed class RevivePopup : IPopup, IOnDemand
{
    private const float CancelButtonDelay = 3; // seconds until the player can give up

    private const float ClockSize = 360;
    private const float SmallClock = 0.78f; // leaves room for the offer

    private SceneObject _clockPlace;
    private SceneObject _clock;
    private Image _ring;
    private SceneObject _heart;
    private Label _timerText;
    private RewardedAdButton _adButton;
    private PayButton _currencyButton;
    private Group _decline;
    private BaseButton _declineButton;
    private FailOfferReviveView _offer;

    private SignalBus _signalBus;
    private ReviveSettings _settings;
    private GameplayConfigProvider _config;
    private Cashier _cashier;
    private Action<bool> _onHide;
    private float _timeLeft;
    private bool _isWaiting; // for an ad

    protected internal override IReadOnlyList<Enum> Spotlights =>
        _currencyButton.Object.Active ? [CurrencyType.SkipIts, _settings.cost.type] : [CurrencyType.SkipIts];

    public static SceneObject Template() => Ui.Popup<RevivePopup>(popup =>
    [
        Ui.Title(revive_title),
        popup._clockPlace = Ui.Area(popup._clock = Ui.Area(
            Ui.Image("ui/ring-track").Size(ClockSize),
            (popup._ring = Ui.Image("ui/ring-fill", FillFrom.TopBothSides, 0)).Size(ClockSize),
            popup._heart = Ui.Image("icons/heart").Size(212).With(popup._timerText = Ui.Label("", 100).CentreAt(106, 98)).Object)
            .Size(ClockSize)),
        Ui.Sentence(revive_info, 36),
        Ui.Row(32,
            (popup._adButton = Ui.AdButton(revive, RewardedAdUnits.REVIVE)).Width(388),
            (popup._currencyButton = Ui.PayButton(revive, ButtonColor.Gold)).Width(388)).Also(new TimeToSee()),
        popup._offer = FailOfferReviveView.Template(),
        (popup._decline = Ui.Group(popup._declineButton = Ui.QuietButton(give_up).Fill())).Size(290, 90).At(bottom: -156).Free(),
    ], closable: false);

    public void Construct(SignalBus signalBus, ReviveController controller, GameplayConfigProvider config, Cashier cashier)
    {
        _cashier = cashier;
        _signalBus = signalBus;
        _settings = controller.Settings;
        _config = config;
    }

    /// <param name="onHide">Called once with whether the player was revived.</param>
    public void ShowPopup(Action<bool> onHide)
    {
        _onHide = onHide;
        Show();
    }

    protected override void OnInit()
    {
        _adButton.SetSource(nameof(RevivePopup)).SetOnClick(() => _isWaiting = true).SetOnResolved(OnAdResolved);
        _declineButton.Clicked += () => Resolve(isRevived: false);
        _offer.Bought += () => Resolve(isRevived: true);
        _signalBus.Subscribe<CurrencyChangedSignal>(_ => DimPrice());
    }

    protected override void OnBeforeShow()
    {
        _signalBus.Fire(new GameplayPauseSignal(true));
        _currencyButton.Object.Active = _config.ReviveCurrencyOptionEnabled;
        _currencyButton.Offer(_settings.cost, ResourceInfo.Sink(ResourceSink.Revive, ""), () => Resolve(isRevived: true));
        DimPrice();
        ShowOffer();
        _decline.Object.Active = false;
        _timeLeft = _settings.offerDuration;
        _isWaiting = false;
        ShowTime();
    }

    protected override void OnUpdate()
    {
        if (_isWaiting || _onHide == null || PopupManager.Instance.Topmost != this || Loop.IsInBackground)
            return; // nobody sees the clock run, or he has just paid

        _timeLeft -= Loop.Time.UnscaledDelta; // a fast battle gives no less time to decide
        ShowTime();
        if (!_decline.Object.Active && _settings.offerDuration - _timeLeft >= CancelButtonDelay)
            ShowDecline();
        if (_timeLeft <= 0)
            Resolve(isRevived: false);
    }

    protected override void OnHide() => _signalBus.Fire(new GameplayPauseSignal(false));

    // It still leads to more gems.
    private void DimPrice() => _currencyButton.IsGrey = !_cashier.CanPay(_settings.cost);

    private void ShowOffer()
    {
        var hasOffer = _offer.Refresh();
        var scale = hasOffer ? SmallClock : 1;
        _clock.Transform.LocalScale = new(scale);
        _clockPlace.Height(ClockSize * scale);
        _currencyButton.ButtonColor = hasOffer ? ButtonColor.Green : ButtonColor.Gold; // one golden button is enough
    }

    private void ShowTime()
    {
        _ring.Amount = 1 - _timeLeft / _settings.offerDuration;
        var text = $"{(int)MathF.Ceiling(_timeLeft)}"; // or it would end with -0
        if (_timerText.Text == text)
            return;

        _timerText.Text = text;
        _heart.Transform.KillTweens(complete: true);
        _heart.Transform.PunchScale(0.12f, 0.4f, vibrato: 2);
    }

    private void ShowDecline()
    {
        _decline.Object.Active = true;
        _decline.Alpha = 0;
        _decline.FadeTo(1, 0.3f);
    }

    private void OnAdResolved(bool isSeen)
    {
        if (_onHide == null)
            return;

        _isWaiting = false;
        _signalBus.Fire(new GameplayPauseSignal(true)); // the end of the ad has lifted it
        if (isSeen)
            Resolve(isRevived: true);
    }

    private void Resolve(bool isRevived)
    {
        Hide();
        Invoker.InvokeOnce(ref _onHide, isRevived);
    }
}

partial class Ui
{
    /// <summary>A dark pill with a word, for an answer that should not tempt anyone.</summary>
    public static BaseButton QuietButton(LocalizationKey word) => Press(new CostlyButton(), "ui/pill", Label(word, 44).At(30, 0, 30, 4));
}
