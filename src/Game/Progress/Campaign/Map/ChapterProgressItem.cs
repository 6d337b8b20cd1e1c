namespace Sproutmere;

/// <summary>A chapter on the map: its piece of the road with all levels, what its last level gives, and its boss.</summary>
public sealed class ChapterProgressItem : Component
{
    private LevelProgressItem[] _levels;
    private SceneObject _currentPlace; // behind all stones
    private Image _fill;
    private Image _seedPack;
    private SceneObject _boss;
    private SagaRewardItem _sagaReward;
    private ChapterMap _map;
    private RewardManager _rewardManager;

    /// <summary>Lies below the objects of all chapters. Its lower edge overlaps the previous chapter.</summary>
    public Image Ground { get; private set; }

    public static SceneObject Template(ChapterMap map, string world, int levelCount) => Ui.View<ChapterProgressItem>(chapter =>
    {
        chapter._map = map;
        chapter.Ground = Ui.Image($"board/map-{world}-{levelCount}");
        chapter._levels = [.. Enumerable.Range(0, levelCount).Select(_ => LevelProgressItem.Template())];
        var levels = chapter._levels.Zip(map.LevelsOf(levelCount), (level, point) => (Stone: level, level.Banner, Point: point))
            .Reverse().ToArray(); // the lower ones stand in front
        return Ui.Area(
            (chapter._fill = Ui.Image($"board/map-fill-{levelCount}", FillFrom.Bottom, 0)).At(left: 0, bottom: 0),
            Ui.Area(map.PropsOf(world, levelCount)),
            chapter._boss = At(map.BossOf(levelCount).Point).Also(new UIEggplantBossEffectHandler()),
            At(map.PackOf(levelCount), chapter._seedPack = Ui.Image("icons/pack/common").Size(150).Turn(6)),
            chapter._currentPlace = Ui.Area().Size(0),
            Ui.Area([.. levels.Select(level => At(level.Point, level.Stone))]),
            Ui.Area([.. levels.Select(level => At(level.Point, level.Banner))]),
            At(map.BonusOf(levelCount), (chapter._sagaReward = SagaRewardItem.Template()).Hidden()))
            .Size(Screen.Width, map.HeightOf(levelCount));
    });

    public void Construct(RewardManager rewardManager) => _rewardManager = rewardManager;

    /// <param name="bottom">Where it begins, in units above the lower end of the map.</param>
    /// <param name="levelsBefore">Of all earlier chapters.</param>
    public void SetChapter(ChapterData chapter, int levelsBefore, float bottom)
    {
        this.At(left: 0, bottom: bottom);
        Ground.At(left: 0, bottom: bottom + Rect.Height - Ground.Rect.Height);
        for (var i = 0; i < _levels.Length; i++)
            _levels[i].SetLevel(levelsBefore + i + 1, chapter.GetLevel(i).stageSettings.difficulty);

        _seedPack.Picture = _rewardManager.GetIcon(chapter.GetLastLevel().stageSettings.packRewards[^1].reward);
        ShowBoss(chapter.Boss);
    }

    /// <summary>For chapters that the player has finished.</summary>
    public void ActivateAll() => ShowProgress(_levels.Length, LevelProgressStatus.Passed);

    /// <summary>For chapters that the player has not reached.</summary>
    public void InactivateAll() => ShowProgress(0, LevelProgressStatus.Next);

    /// <summary>For the current chapter.</summary>
    /// <param name="marker">Marks the current level.</param>
    public void ActivateUntil(int levelIndex, SceneObject marker)
    {
        ShowProgress(levelIndex, LevelProgressStatus.CurrentChapterNext);
        var point = _map.LevelsOf(_levels.Length)[levelIndex];
        _levels[levelIndex].SetStatus(LevelProgressStatus.Current);
        _fill.Amount = point.Y / Rect.Height;
        _currentPlace.At(left: point.X, bottom: point.Y).With(marker);
    }

    /// <param name="reward">Null for a chapter without a bonus, or one whose bonus the player has.</param>
    public void SetBonus(int endlessChapterIndex, RewardData? reward)
    {
        _sagaReward.Object.Active = reward != null;
        if (reward != null)
            _sagaReward.SetData(endlessChapterIndex, reward.Value);
    }

    protected override void OnEnabled() => Ground.Object.Active = true;

    protected override void OnDisabled() => Ground.Object.Active = false;

    private void ShowProgress(int passed, LevelProgressStatus statusOfOthers)
    {
        for (var i = 0; i < _levels.Length; i++)
            _levels[i].SetStatus(i < passed ? LevelProgressStatus.Passed : statusOfOthers);
        _fill.Amount = passed == _levels.Length ? 1 : 0;
        _seedPack.Object.Active = passed < _levels.Length;
    }

    private void ShowBoss(EnemySettings boss)
    {
        _boss.DestroyChildren();
        if (boss == null)
            return;

        var figure = boss.type.Figure();
        var height = Cast.Get(figure).Height * _map.BossOf(_levels.Length).Scale;
        _boss.With(Ui.Figure(figure, height).Also(new Animator()));
    }

    private static SceneObject At(Vector2 point, params SceneObject[] parts) =>
        Ui.Area(parts).Size(0).At(left: point.X, bottom: point.Y);
}

/// <summary>Lets the boss of a chapter hop from time to time.</summary>
public sealed class UIEggplantBossEffectHandler : Component
{
    private const float JumpHeight = 46;
    private const float JumpDuration = 0.22f; // up, and down again
    private const float Interval = 3;

    protected override void OnEnabled()
    {
        var ground = Rect.AnchoredPosition.Y;
        this.Sequence()
            .Append(Rect.MoveAnchoredYTo(ground + JumpHeight, JumpDuration).Ease(Ease.OutQuad))
            .Append(Rect.MoveAnchoredYTo(ground, JumpDuration).Ease(Ease.InQuad))
            .Wait(Interval)
            .Loops(-1).WhileActive().OnKill(() => Rect.AnchoredPosition = Rect.AnchoredPosition with { Y = ground });
    }
}
