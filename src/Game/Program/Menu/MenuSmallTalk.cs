using TobTutorial;

namespace Sproutmere;

/// <summary>
/// What the farm has to say to a player who has come to the map and stands idle there: that he was missed, or the question how he
/// likes it. If anything else comes up, that was not the moment.
/// </summary>
public sealed class MenuSmallTalk : Component
{
    private const float QuietSeconds = 1.6f; // news, lessons and offers would have begun by then

    private NotificationManager _notifications;
    private RateUsManager _rateUs;
    private TutorialPanel _lesson;
    private TabsNavigator _tabsNavigator;
    private float _quietSeconds;

    private bool IsIdle =>
        !PopupManager.Instance.HasOpenPopups && !_lesson.IsTaken && _tabsNavigator.FindTab(TabContentType.MainMenu).IsSelected;

    public void Construct(
        NotificationManager notifications, RateUsManager rateUs, TutorialPanel lesson, TabsNavigator tabsNavigator) =>
        (_notifications, _rateUs, _lesson, _tabsNavigator) = (notifications, rateUs, lesson, tabsNavigator);

    protected override void OnUpdate()
    {
        if (_notifications.Missed == null && !_rateUs.IsPromptPending || PopupManager.Instance.Front is MapJourney)
            return;

        _quietSeconds += Loop.Time.UnscaledDelta;
        if (IsIdle && _quietSeconds < QuietSeconds)
            return;

        if (IsIdle)
            Speak();
        _notifications.DropMissed();
        _rateUs.DropPrompt();
    }

    private void Speak()
    {
        if (_notifications.Missed is { } call)
            Toast.Show(LocalizationService.Get(call));
        else
            _rateUs.ShowAutomatic();
    }
}
