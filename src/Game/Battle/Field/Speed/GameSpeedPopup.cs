using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>Offers more speed-up time. The game is paused while it is open.</summary>
public sealed class GameSpeedPopup : IPopup, IOnDemand
{
    private const string SourceName = "PopupGameSpeed";

    private SceneObject _containerSub; // all about the ad
    private RewardedAdButton _buttonRewarded;
    private RemainingTimeLabel _remainingTime; // until the next ad
    private GameSpeedManager _manager;

    protected override bool PausesGame => true;

    public static SceneObject Template() => Ui.Popup<GameSpeedPopup>(popup =>
    [
        Ui.Title(speed_up_title),
        Ui.Sentence(speed_up_info),
        popup._containerSub = Ui.Row(0, Ui.OfferCard("icons/speed-up", popup._buttonRewarded = Ui.AdButton(claim, RewardedAdUnits.GAME_SPEED),
            (popup._remainingTime = Ui.Countdown(56)).Unstretched()).Grow(0).Width(420).Height(480)),
    ]);

    public void Construct(GameSpeedManager manager) => _manager = manager;

    protected override void OnInit()
    {
        _buttonRewarded.SetSource(SourceName).SetOnResolved(OnRewarded);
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

    private void OnRewarded(bool isEarned)
    {
        if (!isEarned)
            return;

        _manager.TakeForAd();
        Hide();
    }
}
