using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>The missions of the day or of the week, and the rewards for their points.</summary>
public sealed class MissionsContentView : TabContentUI
{
    /// <summary>Below the missions, for the button.</summary>
    public const float FootHeight = 148;

    private const float HeadHeight = 340;
    private const float BarLeft = 126;
    private const float BarWidth = 650;
    private const float CountSeconds = 0.5f;
    private const float BarDelay = 0.2f; // the points come first

    private readonly RemainingTimeLabel _remainingTime = Ui.Countdown();
    private readonly Image _rosette = Ui.Image("icons/mission-point");
    private readonly Label _points = Ui.Label("0", 54);
    private readonly SceneObject _milestones = Ui.Area();
    private readonly SceneObject _goals = Ui.Area();
    private readonly MissionRows _rows = MissionRows.Template();
    private readonly LocalizedRichText _claimAllText = Ui.Label(claim_all, 60);
    private readonly UIBreathEffect _claimAllPulse = new() { Amount = 0.03f, Enabled = false };
    private readonly List<MissionRewardElementView> _rewardElements = [];
    private BaseButton _claimAllButton;
    private BarFill _bar;
    private ScrollView _list;
    private MissionsManager _manager;
    private bool _isWeekly;
    private float _shownPoints;

    public override TabContentType TabContentType => TabContentType.Undefined;

    protected override string ScreenName => _isWeekly ? "weekly_missions" : "daily_missions";

    public static MissionsContentView Template(bool isWeekly) => Ui.View<MissionsContentView>(page =>
    {
        page._isWeekly = isWeekly;
        page._claimAllButton = Ui.Button(Ui.Row(16, Ui.Image("icons/gift").Size(84), page._claimAllText));
        return Ui.Area(
            Ui.Area(
                page._remainingTime.At(top: 8),
                page._rosette.Size(116).CentreAt(68, 180),
                page._points.CentreAt(68, 280),
                page._milestones.Size(BarWidth, 0).At(left: BarLeft, top: 160),
                (page._bar = Ui.Bar("gold", 50, page._goals)).Width(BarWidth).At(left: BarLeft, top: 233),
                (page._list = Ui.Scroll(page._rows)).At(14, HeadHeight, 14, 14)).At(0, 0, 0, FootHeight),
            page._claimAllButton.Also(page._claimAllPulse).At(left: 0, right: 0, bottom: 0).Height(124));
    });

    public void Construct(DailyMissionsManager daily, WeeklyMissionsManager weekly, SignalBus signalBus)
    {
        _manager = _isWeekly ? weekly : daily;
        signalBus.Subscribe<MissionUpdateSignal>(_ => UpdateView());
        signalBus.Subscribe<MissionClaimedSignal>(_ => UpdateView());
        signalBus.Subscribe<NewMissionSetReadySignal>(_ => Fill());
    }

    protected override void OnInit()
    {
        _remainingTime.IsReset = true;
        _claimAllButton.Clicked += _manager.ClaimAll;
        Fill();
    }

    protected override void OnEnabled()
    {
        _list.NormalizedPosition = new(0, 1);
        UpdateView();
    }

    // The next ones wait until the player has taken his rewards.
    protected override void OnUpdate() => _remainingTime.Object.Active = _manager.RemainingTime > TimeSpan.Zero;

    private void Fill()
    {
        _milestones.DestroyChildren();
        _goals.DestroyChildren();
        _rewardElements.Clear();
        _rows.Fill(_manager.Missions.OrderBy(mission => mission.type).Select(CreateRow));
        var goals = _manager.GetRewardGoals();
        foreach (var (i, goal) in goals.Index())
        {
            var x = BarWidth * goal / _manager.TotalMissionPoints;
            var milestone = MissionRewardElementView.Template(_manager, i);
            _milestones.With(milestone.CentreAt(BarWidth * (i + 1) / (goals.Count + 1), 0)); // goals are rounded, which would push some together
            _goals.With(Ui.Patch(TextStyle.InkColor).Size(6, 40).CentreAt(x, 25), Ui.Label($"{goal}", 32).CentreAt(x, 72));
            _rewardElements.Add(milestone);
        }

        _remainingTime.SetRemainingTimeFetcher(() => (float)_manager.RemainingTime.TotalSeconds);
        UpdateView();
    }

    private void UpdateView()
    {
        if (!IsActive)
            return;

        var isClaimable = _manager.IsAnythingClaimable;
        _claimAllButton.Interactable = _claimAllPulse.Enabled = isClaimable;
        _claimAllButton.IsGrey = !isClaimable;
        _claimAllText.SetKey(_manager.IsAllMissionSetRewardClaimed ? claimed : claim_all).SetText();
        ShowPoints(_manager.ClaimedMissionPoints);
        _rows.UpdateView();
        foreach (var milestone in _rewardElements)
            milestone.UpdateView();
    }

    private void ShowPoints(int points)
    {
        if (_points.Number == points)
            return;

        _rosette.Transform.PunchScale(0.15f, 0.3f, vibrato: 1).Unscaled();
        _points.KillTweens();
        _points.CountTo(points, CountSeconds).Ease(Ease.OutCubic).Unscaled();
        _bar.KillTweens();
        _bar.Animate(_shownPoints, points, CountSeconds, ShowBar).Delay(BarDelay).Unscaled();
    }

    private void ShowBar(float points)
    {
        _shownPoints = points;
        _bar.SetFill(points / _manager.TotalMissionPoints, animate: false);
    }

    private MissionsItemElementView CreateRow(MissionSave mission) => MissionsItemElementView.Template(
        _manager, mission, Ui.Image(_manager.GetIcon(mission)).Size(88),
        Ui.TextRow(12, Ui.Image("icons/mission-point").Size(54), Ui.Label($"+{mission.rewardMissionPoint}", 32)));
}
