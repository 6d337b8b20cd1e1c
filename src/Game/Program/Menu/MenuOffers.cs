using TobTutorial;

namespace TobHelper;

/// <summary>
/// Lets the next offer show itself, but only to a player who stands idle before the map. Rewards, news and lessons come first: each
/// of them would have begun by then.
/// </summary>
public sealed class MenuOffers : Component
{
    private const float QuietSeconds = 1.2f;

    private OfferManager _offerManager;
    private TutorialPanel _lesson;
    private TabsNavigator _tabsNavigator;
    private float _quietSeconds;

    public void Construct(OfferManager offerManager, TutorialPanel lesson, TabsNavigator tabsNavigator) =>
        (_offerManager, _lesson, _tabsNavigator) = (offerManager, lesson, tabsNavigator);

    protected override void OnUpdate()
    {
        _quietSeconds = PopupManager.Instance.HasOpenPopups || _lesson.IsTaken ? 0 : _quietSeconds + Loop.Time.UnscaledDelta;
        if (_quietSeconds < QuietSeconds)
            return;

        _quietSeconds = 0;
        if (_tabsNavigator.FindTab(TabContentType.MainMenu).IsSelected)
            _offerManager.ShowNext();
    }
}
