using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>The missions of the day and of the week, each on a page of their own.</summary>
public sealed class MissionsPopup : IPopup, IOnDemand
{
    private const float TabsHeight = 76;
    private const float Height = 1439; // room for five missions

    private readonly Badge _dailyNews = Ui.Badge();
    private readonly Badge _weeklyNews = Ui.Badge();
    private TabsUI _tabs;
    private DailyMissionsManager _daily;
    private WeeklyMissionsManager _weekly;

    public static SceneObject Template() => Ui.Popup<MissionsPopup>(popup =>
    {
        var dailyTab = Ui.InsetTab("icons/calendar", daily_missions);
        var weeklyTab = Ui.InsetTab("icons/calendar-week", weekly_missions);
        var dailyPage = MissionsContentView.Template(isWeekly: false);
        var weeklyPage = MissionsContentView.Template(isWeekly: true);
        return
        [
            Ui.Title(missions),
            Ui.Area(
                Ui.Image("ui/panel-inset").At(0, TabsHeight, 0, MissionsContentView.FootHeight),
                Ui.Row(16, Align.Stretch,
                    dailyTab.Grow().With(popup._dailyNews.At(top: -18, right: -12)),
                    weeklyTab.Grow().With(popup._weeklyNews.At(top: -18, right: -12)))
                    .At(left: 0, top: 0, right: 0).Height(TabsHeight)
                    .Also(popup._tabs = new TabsUI(new(dailyTab, dailyPage), new(weeklyTab, weeklyPage))),
                Ui.Area(dailyPage, weeklyPage).At(0, TabsHeight, 0, 0)).Height(Height),
        ];
    }, top: 190);

    public void Construct(DailyMissionsManager daily, WeeklyMissionsManager weekly, SignalBus signalBus)
    {
        (_daily, _weekly) = (daily, weekly);
        signalBus.Subscribe<MissionUpdateSignal>(_ => ShowNews());
        signalBus.Subscribe<MissionClaimedSignal>(_ => ShowNews());
        signalBus.Subscribe<NewMissionSetReadySignal>(_ => ShowNews());
    }

    protected override void OnInit() => _tabs.OnTabChange += _ => ShowNews();

    protected override void OnBeforeShow() => ShowNews();

    protected override void OnHide() => _tabs.Reset();

    // Only the page that is hidden has to call.
    private void ShowNews()
    {
        _dailyNews.IsOn = _tabs.CurrentTab != 0 && _daily.IsAnythingClaimable;
        _weeklyNews.IsOn = _tabs.CurrentTab != 1 && _weekly.IsAnythingClaimable;
    }
}
