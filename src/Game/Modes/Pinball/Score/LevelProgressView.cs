namespace Sproutmere.Pinball;

/// <summary>The bar of the score level, with its milestones. While wheat flows in, it shines.</summary>
public sealed class LevelProgressView : Component, ISceneService
{
    private const float Width = 706; // of the bar
    private const float EndRoom = 56; // for the badge and the last reward, which stand on its ends
    private const float CellSize = 66;
    private const float LastCellSize = 90;

    private readonly Label _levelText = Ui.Label("", 50);
    private readonly Label _scoreText = Ui.Label("", 36);
    private readonly List<(LevelRewardMilestone Milestone, RewardCell Cell)> _milestones = [];
    private Image _fill;
    private Image _light;
    private Image _badge;
    private SceneObject _cells;
    private LevelManager _levelManager;
    private LevelSettings _levelSettings;
    private RewardManager _rewardManager;
    private SignalBus _signalBus;
    private int _currentLevel;
    private int _flyingWheat; // it counts already, and the player sees it come

    /// <summary>At the end of the filling.</summary>
    public Attractor Attractor => _light.Object.Get<Attractor>();

    public static LevelProgressView Template() => Ui.View<LevelProgressView>(view => Ui.Area(Ui.Area(
        Ui.Image("ui/progress-track").Size(Width, 52).CentreAt(Width / 2, 50).With(
            (view._fill = Ui.Image("ui/progress-gold", FillFrom.Left, 0)).Fill(7),
            (view._light = Ui.Image("pinball/hit-light")).Size(150).Also(new Attractor())),
        view._cells = Ui.Area(),
        (view._badge = Ui.Image("icons/level/gold")).Size(112).CentreAt(0, 46).With(view._levelText),
        view._scoreText.CentreAt(Width / 2, 106)).At(left: EndRoom, top: 0).Size(Width, 124)).Size(Width + 2 * EndRoom, 124));

    public void Construct(LevelManager levelManager, LevelSettings levelSettings, RewardManager rewardManager, SignalBus signalBus) =>
        (_levelManager, _levelSettings, _rewardManager, _signalBus) = (levelManager, levelSettings, rewardManager, signalBus);

    /// <summary>Where on the screen the reward of a milestone stands, or that of the end of a level.</summary>
    public Vector2 OriginOf(LevelRewardMilestone milestone) =>
        (_milestones.Find(shown => shown.Milestone == milestone).Cell ?? _milestones[^1].Cell).Object.ScreenPoint;

    public void OnScoreTransferStart() => Shine(true);

    public void OnScoreArrived(int wheat)
    {
        _flyingWheat -= wheat;
        UpdateVisuals();
    }

    public void OnScoreTransferEnd() => Shine(false);

    protected override void OnCreated() => _signalBus.Subscribe<RoundEndScoreBankedSignal>(signal => _flyingWheat += signal.ScoreAmount);

    protected override void OnStarted()
    {
        Shine(false);
        _signalBus.Subscribe<CumulativeScoreUpdatedSignal>(_ => UpdateVisuals());
        UpdateVisuals();
    }

    private void UpdateVisuals()
    {
        var score = _levelManager.Score - _flyingWheat;
        var level = _levelSettings.GetLevelForScore(score);
        if (level != _currentLevel)
            ShowLevel(level);

        var start = _levelSettings.GetStartScoreForLevel(level);
        var (relative, required) = (score - start, _levelSettings.GetMaxScoreForLevel(level) - start);
        var target = required;
        foreach (var (milestone, cell) in _milestones.SkipLast(1).Reverse())
        {
            var position = _levelSettings.GetPosition(milestone, level);
            cell.State = relative < position ? RewardState.ToCome : RewardState.Claimed;
            if (relative < position)
                target = position;
        }

        _scoreText.Text = $"{relative} / {target}";
        _fill.Amount = required < 1 ? 1 : Math.Clamp((float)relative / required, 0, 1);
        _light.Rect.AnchoredPosition = new((_fill.Amount - 0.5f) * Width, 0);
    }

    private void ShowLevel(int level)
    {
        if (_currentLevel > 0)
            _badge.Transform.PunchScale(0.4f, 0.5f);
        _currentLevel = level;
        _levelText.Text = $"{level}";
        _cells.DestroyChildren();
        _milestones.Clear();
        foreach (var milestone in _levelSettings.GetMilestones(level).OrderBy(milestone => milestone.percentage))
            Add(milestone, milestone.reward, milestone.percentage * Width, CellSize);
        Add(null, _levelSettings.LevelCompletionReward, Width, LastCellSize);
    }

    private void Add(LevelRewardMilestone milestone, RewardData written, float x, float size)
    {
        var cell = Ui.RewardCell(size).CentreAt(x, 50);
        _cells.With(cell);
        _rewardManager.Show(cell, _rewardManager.Grow(written));
        cell.Amount.Object.Active = cell.Content.FadesAsOne = false; // a tap tells how many
        cell.Object.Active = written.type != RewardType.Undefined;
        _milestones.Add((milestone, cell));
    }

    private void Shine(bool isShining)
    {
        _light.Object.Active = isShining;
        _fill.Flash = Color.White.WithAlpha(isShining ? 0.35f : 0);
    }
}
