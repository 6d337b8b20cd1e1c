using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>Offers more speed-up time. The game is paused while it is open.</summary>
public sealed class GameSpeedPopup : IPopup, IOnDemand
{
    private const string SourceName = "PopupGameSpeed"; // of purchases
    private const string AdSourceName = "game_speed_options";
    private const float PackageScale = 0.8f; // three fit beside each other

    private SceneObject _containerSub; // all about the ad
    private Label _duration;
    private RewardedAdButton _buttonRewarded;
    private RemainingTimeLabel _remainingTime; // until the next ad
    private GameSpeedManager _manager;

    protected internal override IReadOnlyList<Enum> Spotlights => [CurrencyType.SkipIts];

    protected override bool PausesGame => true;

    public static SceneObject Template() => Ui.Popup<GameSpeedPopup>(popup =>
    [
        Ui.Title(speed_up_title),
        Ui.Sentence(speed_up_info),
        popup._containerSub = Ui.Row(0, Ui.OfferCard("icons/speed-up", popup._buttonRewarded = Ui.AdButton(claim, RewardedAdUnits.GAME_SPEED),
            popup._duration = Ui.Label("", 64),
            (popup._remainingTime = Ui.Countdown(56)).Unstretched()).Grow(0).Width(420).Height(480)),
        Ui.Row(16, [.. ShopSettings.OfTheGame.SpeedUps.Select(package =>
            Ui.Scaled(PackageScale, ShopPackageView.Template(package, SourceName, width: 321).Object))]),
    ]);

    public void Construct(GameSpeedManager manager, SignalBus signalBus)
    {
        _manager = manager;
        signalBus.Subscribe<RewardClaimedSignal>(OnRewardClaimed);
    }

    protected override void OnInit()
    {
        _duration.Text = LocalizationService.Get(duration_m, _manager.AdMinutes);
        _buttonRewarded.SetSource(AdSourceName).SetOnResolved(OnRewarded);
        _remainingTime.OnFinish += _ => ShowAd();
    }

    protected override void OnBeforeShow()
    {
        _containerSub.Active = _manager.IsRewardedAvailable();
        _remainingTime.SetRemainingTimeFetcher(DateTimeUtilities.GetRemainingTimeToEndOfDay);
        ShowAd();
    }

    private void ShowAd()
    {
        var hasAd = _manager.HasAd();
        _buttonRewarded.Object.Active = hasAd;
        _remainingTime.Object.Active = !hasAd;
    }

    // The player has bought some, and has it from now on.
    private void OnRewardClaimed(RewardClaimedSignal signal)
    {
        if (Shown && signal.reward.type == RewardType.SpeedUp)
            Hide();
    }

    private void OnRewarded(bool isEarned)
    {
        if (!isEarned)
            return;

        _manager.TakeForAd();
        Hide();
    }
}
