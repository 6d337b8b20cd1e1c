using static TobHelper.LocalizationKey;

namespace Sproutmere.LuckyRoll;

/// <summary>The bar of the rolls of this week, with the dice that they bring.</summary>
public sealed class DiceProgressController : Component
{
    private const float BarLeft = 120;
    private const float BarWidth = 877;
    private const float LastMilestone = 819; // from the beginning of the bar
    private const float BarTop = 181;
    private const float BarHeight = 50;
    private const float CellSize = 96;
    private const float FillSeconds = 0.25f;

    private static readonly Color Reached = Color.Parse("#B8F25C");

    private readonly Label _countText = Ui.Label("0", 50);
    private readonly RemainingTimeLabel _remainingTime = Ui.Countdown(50);
    private readonly List<(RewardCell Cell, Label Goal)> _milestones = [];
    private BarFill _bar;
    private float _shownCount;
    private DiceProgress _progress;
    private LuckyRollWeek _week;
    private RewardManager _rewardManager;

    public static DiceProgressController Template(IReadOnlyList<DiceProgressRewardData> milestones) => Ui.View<DiceProgressController>(view =>
    {
        var places = milestones.Select(milestone => BarLeft + LastMilestone * milestone.requiredAmount / milestones[^1].requiredAmount).ToList();
        view._milestones.AddRange(milestones.Zip(places, (milestone, x) => (
            Ui.RewardCell(CellSize).CentreAt(x, BarTop + 22), Ui.Label($"{milestone.requiredAmount}", 34).CentreAt(x, BarTop + 102))));
        return Ui.Area(
                (view._bar = Ui.Bar("gold", BarHeight)).At(left: BarLeft, top: BarTop).Width(BarWidth),
                view._remainingTime.CentreAt(Screen.Centre.X, BarTop + 166))
            .With([.. view._milestones.SelectMany(milestone => (SceneObject[])[milestone.Cell, milestone.Goal])])
            .With(Ui.Image("icons/mode/lucky-roll").Size(124).CentreAt(118, 200), view._countText.CentreAt(118, 254));
    });

    public void Construct(DiceProgress progress, LuckyRollWeek week, RewardManager rewardManager, SignalBus signalBus)
    {
        (_progress, _week, _rewardManager) = (progress, week, rewardManager);
        signalBus.Subscribe<LuckyRollWeekStartedSignal>(_ => ShowProgress());
    }

    /// <summary>Shows a roll that was counted, and lets the dice fly that it brings.</summary>
    public void CountRoll(IReadOnlyList<(int Milestone, PendingReward Dice)> reached)
    {
        _countText.Number = _progress.Count;
        _countText.Transform.PunchScale(0.3f, 0.2f, vibrato: 3);
        this.KillTweens();
        this.Animate(_shownCount, _progress.Count, FillSeconds, ShowCount).Ease(Ease.OutQuad).Then(() =>
        {
            foreach (var (milestone, dice) in reached)
            {
                if (_progress.Milestones[milestone].reward is { type: RewardType.Dice } reward)
                    DiceLabel.Fly(reward.dice, _milestones[milestone].Cell, () => _rewardManager.Grant(dice));
                else
                    _rewardManager.Grant(dice); // the check names it, but the player was promised it
                ShowMilestone(milestone);
            }
        });
    }

    protected override void OnCreated()
    {
        foreach (var (milestone, view) in _progress.Milestones.Zip(_milestones))
            _rewardManager.Show(view.Cell, milestone.reward);
    }

    protected override void OnEnabled() => ShowProgress();

    private void ShowProgress()
    {
        this.KillTweens();
        _countText.Number = _progress.Count;
        ShowCount(_progress.Count);
        for (var i = 0; i < _milestones.Count; i++)
            ShowMilestone(i);
    }

    private void ShowCount(float count)
    {
        _shownCount = count;
        var share = MathF.Min(1, count / _progress.Milestones[^1].requiredAmount);
        _bar.SetFill(share * LastMilestone / BarWidth, animate: false);
    }

    private void ShowMilestone(int milestone)
    {
        var isClaimed = _progress.IsClaimed(milestone);
        _milestones[milestone].Cell.State = isClaimed ? RewardState.Claimed : RewardState.ToCome;
        _milestones[milestone].Goal.Style = _milestones[milestone].Goal.Style with { Fill = isClaimed ? Reached : Color.White };
        _remainingTime.Sentence = _progress.IsClaimed(_milestones.Count - 1) ? next_reward_with_parameter : null;
        _remainingTime.SetRemainingTimeFetcher(() => _week.RemainingSeconds);
    }
}
