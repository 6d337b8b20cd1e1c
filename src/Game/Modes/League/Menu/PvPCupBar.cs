using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>The way to the next league: a bar of cups, and above it what waits at its steps.</summary>
public sealed class PvPCupBar : Component
{
    private const float BarLeft = 92;
    private const float BarWidth = 873;
    private const float MarkSize = 108;

    private const float LeadSeconds = 0.2f; // the first fill; the second one follows
    private const float PauseSeconds = 0.3f;
    private const float CountSeconds = 0.6f;

    private Image _fill;
    private Image _white;
    private Image _crown;
    private Label _text;
    private Particles _edge;
    private SceneObject _marks;
    private PvPLeagueData _league;
    private int _displayedCup;

    private PvPRewardManager _rewards;
    private RewardManager _rewardManager;

    /// <summary>The number of cups that is shown has changed.</summary>
    public event Action<int> Counted;

    public static PvPCupBar Template() => Ui.View<PvPCupBar>(bar => Ui.Image("ui/panel").Size(1024, 162).With(
        Ui.Image("ui/progress-track").Size(BarWidth, 64).At(left: BarLeft, top: 66).With(
            (bar._white = Ui.Image("ui/progress-white", FillFrom.Left)).Fill(9),
            (bar._fill = Ui.Image("ui/progress-bronze", FillFrom.Left)).Fill(9),
            (bar._edge = Ui.Effect("bar-edge")).At(left: 0),
            bar._text = Ui.Label("", 46)),
        (bar._crown = Ui.Image("icons/league/bronze-crown")).Size(118).CentreAt(62, 92),
        bar._marks = Ui.Area().Size(BarWidth, MarkSize).At(left: BarLeft, top: -70)).Object);

    public void Construct(PvPRewardManager rewards, RewardManager rewardManager) => (_rewards, _rewardManager) = (rewards, rewardManager);

    /// <summary>Shows a league and a number of cups at once, without what waits there.</summary>
    public void SetProgressInstant(PvPLeagueData league, int cupAmount)
    {
        _league = league;
        (_fill.Picture, _crown.Picture) = (league.ProgressFill, league.CrownIcon);
        _fill.Amount = _white.Amount = Share(cupAmount);
        HideRewards();
        ShowCount(cupAmount);
    }

    /// <summary>Runs to another number of cups: white light leads a gain, and trails a loss.</summary>
    public Sequence SetProgressAnim(int targetCupAmount)
    {
        var isGain = targetCupAmount > _displayedCup;
        var (first, second) = isGain ? (_white, _fill) : (_fill, _white);
        var share = Share(targetCupAmount);
        if (isGain)
            _edge.Play();
        return this.Sequence()
            .Append(first.FillTo(share, LeadSeconds))
            .Wait(PauseSeconds)
            .Append(second.FillTo(share, CountSeconds).Ease(Ease.OutCubic))
            .Join(this.Count(_displayedCup, targetCupAmount, CountSeconds, ShowCount).Ease(Ease.OutCubic))
            .OnUpdate(() => _edge.Rect.AnchoredPosition = new(_fill.Amount * BarWidth, 0))
            .Then(_edge.Stop);
    }

    /// <summary>Until they are checked again, nobody can claim them here.</summary>
    public void HideRewards() => _marks.DestroyChildren();

    /// <summary>Shows what waits on the way. What was claimed is gone.</summary>
    public void CheckProgressRewards()
    {
        HideRewards();
        foreach (var (step, state) in _league.rewards.Zip(_rewards.GetLeagueRewards()))
        {
            if (state != RewardState.Claimed)
                _marks.With(Mark(step, state).CentreAt(BarWidth * step.threshHold / _league.promotionThreshold, MarkSize / 2));
        }
    }

    private SceneObject Mark(PvPLeagueRewardThreshData step, RewardState state)
    {
        var cell = Ui.RewardCell(MarkSize);
        _rewardManager.Show(cell, step.reward);
        cell.State = state == RewardState.Ready ? state : RewardState.Locked;
        var button = new BaseButton();
        button.Clicked += () =>
        {
            if (state == RewardState.Ready && _rewards.HasAnyClaimableReward()) // while the bar runs down, a defeat may have taken it
                Claim();
            else
                Scene.Find<MiniInfoPopup>().Show(
                    _rewardManager.GetTitle(step.reward), $"{LocalizationService.Get(cups)}: {step.threshHold}", button.ScreenPoint);
        };
        return Ui.Area(Ui.Patch(TextStyle.InkColor).Size(30).Turn(45).CentreAt(MarkSize / 2, MarkSize), cell).Size(MarkSize).Also(button);
    }

    private void Claim()
    {
        _rewards.ClaimAllLeagueRewards().Forget();
        CheckProgressRewards(); // at once, so that nobody claims twice
    }

    private float Share(int cupAmount) => Math.Clamp((float)cupAmount / _league.promotionThreshold, 0, 1);

    private void ShowCount(int cupAmount)
    {
        _displayedCup = cupAmount;
        _text.Text = $"{cupAmount}/{_league.promotionThreshold}";
        Counted?.Invoke(cupAmount);
    }
}
