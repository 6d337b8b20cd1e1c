using TobTutorial;

namespace TobHelper;

/// <summary>
/// The quiet moment of the menu, in which no popup is open. Whatever wants to show itself then has its place in one list, and gets its
/// turn alone: what the player has won comes first, what is asked of him last.
/// </summary>
public sealed class MenuNews : Component
{
    private const float Pause = 0.4f; // seconds after each popup
    private const int PausesUntilIdle = 3; // a lesson would have begun by then

    private (Func<bool> IsTime, Func<bool> TryTell)[] _news;
    private Action _dropSmallTalk;
    private TutorialPanel _lesson;
    private TabsNavigator _tabsNavigator;
    private float _quietSeconds;
    private int _pausesOnMap;
    private bool _hasNews; // since the menu has opened. Then offers wait for another time, so that the player can look at it

    private bool IsIdle => _pausesOnMap >= PausesUntilIdle;

    // What the player has earned waits for him, or it would count as played while he is at another computer.
    private bool IsSomebodyHere => Loop.Input.IsInHand || !Loop.Input.IsInUse;

    public void Construct(
        ChestManager packs, UnlockPresenter unlocks, PopupUnlockFeature features, AccountLevelManager accountLevel, RewardManager rewards,
        OfferManager offers, NotificationManager notifications, RateUsManager rateUs, GameManager game, TutorialPanel lesson,
        TabsNavigator tabsNavigator)
    {
        (_lesson, _tabsNavigator) = (lesson, tabsNavigator);
        _news =
        [
            (() => true, packs.ShowUnopened),
            (() => true, unlocks.TryShowNext),
            (() => true, features.ShowNextPending),
            (() => !_lesson.IsTaken && IsSomebodyHere, accountLevel.CheckExperience),
            (() => !_lesson.IsTaken, rewards.ShowKept),
            (() => IsIdle, game.TellOfCutOffMatch),
            (() => IsIdle, notifications.TellMissed),
            (() => IsIdle && !_hasNews && GameManager.IsInCampaign, () => _hasNews = offers.ShowNext()),
            (() => IsIdle, rateUs.ShowAutomatic),
        ];
        _dropSmallTalk = notifications.DropMissed;
        _dropSmallTalk += rateUs.DropPrompt;
    }

    protected override void OnUpdate()
    {
        _hasNews |= _lesson.IsTaken || PopupManager.Instance.Front is PopupUnlockFeature or SoldierUnlockPopup or SprinklerUnlockPopup;
        if (PopupManager.Instance.Front is { } popup)
        {
            (_quietSeconds, _pausesOnMap) = (0, 0);
            if (popup is not MapJourney)
                _dropSmallTalk(); // that was not the moment
            return;
        }

        _quietSeconds += Loop.Time.UnscaledDelta;
        if (_quietSeconds < Pause)
            return;

        _quietSeconds = 0;
        var isCalm = !_lesson.IsTaken && Loop.Persistent.Find<Toast>() == null; // nobody looks up from a message that he reads
        _pausesOnMap = isCalm && _tabsNavigator.FindTab(TabContentType.MainMenu).IsSelected ? _pausesOnMap + 1 : 0;
        foreach (var (isTime, tryTell) in _news)
        {
            if (isTime() && tryTell())
                return;
        }
    }
}
