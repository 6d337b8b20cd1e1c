namespace Sproutmere;

/// <summary>A chapter on the map: its piece of the road with all levels, what its last level gives, and its boss.</summary>
public sealed class ChapterProgressItem : Component
{
    private const float GrowSeconds = 0.5f; // of the road to the next level
    private const float PopUpSeconds = 0.15f; // in which something appears below the title
    private const float LeastBossHeight = 230; // units, for chapters that end with an ordinary enemy

    private readonly List<(SceneObject Thing, float Top, float Middle)> _standing = []; // how high they are above their point
    private LevelProgressItem[] _levels;
    private SceneObject _currentPlace; // behind all stones
    private Image _fill;
    private Image _seedPack;
    private SceneObject _boss;
    private Particles _dust;
    private SagaRewardItem _sagaReward;
    private ChapterMap _map;
    private float _bossHeight;
    private bool _isToppling;
    private bool _isNew;
    private RewardManager _rewardManager;

    /// <summary>How high the boss reaches above the lower edge of the chapter.</summary>
    public float TopOfBoss { get; private set; }

    /// <summary>Lies below the objects of all chapters. Its lower edge overlaps the previous chapter.</summary>
    public Image Ground { get; private set; }

    public static SceneObject Template(ChapterMap map, string world, int levelCount) => Ui.View<ChapterProgressItem>(chapter =>
    {
        chapter._map = map;
        chapter.Ground = Ui.Image($"board/map-{world}-{levelCount}");
        chapter._levels = [.. Enumerable.Range(0, levelCount).Select(_ => LevelProgressItem.Template())];
        var levels = chapter._levels.Zip(map.LevelsOf(levelCount), (level, point) => (Stone: level, level.Banner, Point: point))
            .Reverse().ToArray(); // the lower ones stand in front
        chapter._boss = At(map.BossOf(levelCount).Point);
        SceneObject pack = At(map.PackOf(levelCount), chapter._seedPack = Ui.Image("icons/pack/common").Size(128).Turn(6));
        SceneObject bonus = At(map.BonusOf(levelCount), (chapter._sagaReward = SagaRewardItem.Template()).Hidden());
        SceneObject[] stones = [.. levels.Select(level => At(level.Point, level.Stone))];
        SceneObject[] banners = [.. levels.Select(level => At(level.Point, level.Banner))];
        var props = map.PropsOf(world, levelCount);
        chapter._standing.AddRange(
        [
            .. props.Select(prop => (prop.Thing, prop.Height, prop.Height / 2)),
            (pack, 70, 0), (bonus, 60, -30), .. stones.Concat(banners).Select(stone => (stone, 60f, 0f)),
        ]);
        return Ui.Area(
            (chapter._fill = Ui.Image($"board/map-fill-{levelCount}", FillFrom.Bottom, 0)).At(left: 0, bottom: 0),
            Ui.Area([.. props.Select(prop => prop.Thing)]),
            chapter._boss,
            At(map.BossOf(levelCount).Point, (chapter._dust = Ui.Effect("poof")).CentreAt(0, -90)),
            pack,
            chapter._currentPlace = Ui.Area().Size(0),
            Ui.Area(stones),
            Ui.Area(banners),
            bonus)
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

        var pack = chapter.GetLastLevel().stageSettings.packRewards[^1].reward;
        _seedPack.Picture = _rewardManager.GetIcon(pack);
        _rewardManager.Explain(_seedPack.Object, pack);
        ShowBoss(chapter.Champion);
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
        _levels[levelIndex].SetStatus(LevelProgressStatus.Current);
        _fill.Amount = RoadTo(levelIndex);
        Mark(levelIndex, marker);
    }

    /// <summary>Puts something behind all stones, but in front of what stands beside the road.</summary>
    public void Mark(int levelIndex, SceneObject marker)
    {
        var point = _map.LevelsOf(_levels.Length)[levelIndex];
        _currentPlace.At(left: point.X, bottom: point.Y).With(marker);
    }

    /// <param name="reward">Null for a chapter without a bonus, or one whose bonus the player has.</param>
    public void SetBonus(int endlessChapterIndex, RewardData? reward)
    {
        _sagaReward.Object.Active = reward != null;
        if (reward != null)
            _sagaReward.SetData(endlessChapterIndex, reward.Value);
    }

    /// <summary>Shows the chapter as it was before a level was won, and then what has changed with that.</summary>
    public Sequence PlayVictory(int levelIndex)
    {
        var (level, isLast) = (_levels[levelIndex], levelIndex == _levels.Length - 1);
        level.SetStatus(LevelProgressStatus.Current);
        _boss.Active = true;
        _fill.Amount = RoadTo(levelIndex);
        var victory = this.Sequence()
            .Append(() => level.SetStatus(LevelProgressStatus.Passed))
            .Append(level.Transform.PunchScale(0.3f, GrowSeconds, vibrato: 2))
            .Join(GrowRoad(levelIndex + 1));
        return isLast ? victory.Join(Topple()) : victory;
    }

    /// <summary>Lets the road grow from the last won level, or from the edge of the chapter, to a level or to the other edge.</summary>
    public Tween GrowRoad(int levelIndex)
    {
        _fill.Amount = RoadTo(levelIndex - 1); // until its turn has come
        return this.Animate(RoadTo(levelIndex - 1), RoadTo(levelIndex), GrowSeconds, amount => _fill.Amount = amount).Ease(Ease.InOutSine);
    }

    /// <summary>The player arrives at a level.</summary>
    public void Welcome(int levelIndex)
    {
        _levels[levelIndex].Transform.PunchScale(0.25f, 0.4f, vibrato: 2).Unscaled();
        AudioManager.Instance.PlaySound(AudioType.StopOnThePath);
    }

    protected override void OnEnabled() => Ground.Object.Active = _isNew = true;

    protected override void OnDisabled() => Ground.Object.Active = false;

    // Behind the title or the deck nothing could be read, so things stand only between them.
    protected override void OnUpdate()
    {
        var growth = _isNew ? 1 : Loop.Time.UnscaledDelta / PopUpSeconds;
        _isNew = false;
        foreach (var (thing, top, middle) in _standing)
            StandUp(thing, top, middle);
        if (!_isToppling)
            StandUp(_boss, _bossHeight, _bossHeight / 2);

        void StandUp(SceneObject thing, float top, float middle)
        {
            var foot = thing.Transform.Point.Y;
            var hasRoom = foot + top < MainMenuProgressViewer.TitleFoot && foot + middle > MainMenuProgressViewer.DeckTop;
            thing.Transform.LocalScale = new(Math.Clamp(thing.Transform.LocalScale.X + (hasRoom ? growth : -growth), 0, 1));
        }
    }

    private float RoadTo(int levelIndex) =>
        levelIndex < 0 ? 0 :
        levelIndex == _levels.Length ? 1 :
        _map.LevelsOf(_levels.Length)[levelIndex].Y / Rect.Height;

    private Sequence Topple()
    {
        var boss = _boss.Transform;
        return this.Sequence()
            .Append(() =>
            {
                _isToppling = true;
                _boss.Find<Animator>().Trigger("hurt");
            })
            .Append(boss.ShakeRotation(9, 0.4f))
            .Append(() =>
            {
                _dust.Play();
                AudioManager.Instance.PlaySound(AudioType.Death);
            })
            .Append(boss.ScaleTo(0, 0.25f).Ease(Ease.InBack))
            .Then(() => _boss.Active = _isToppling = false);
    }

    private void ShowProgress(int passed, LevelProgressStatus statusOfOthers)
    {
        for (var i = 0; i < _levels.Length; i++)
            _levels[i].SetStatus(i < passed ? LevelProgressStatus.Passed : statusOfOthers);
        _fill.Amount = passed == _levels.Length ? 1 : 0;
        _seedPack.Object.Active = _boss.Active = passed < _levels.Length;
    }

    private void ShowBoss(EnemySettings boss)
    {
        _boss.DestroyChildren();
        var figure = boss.type.Figure();
        var place = _map.BossOf(_levels.Length);
        _bossHeight = MathF.Max(LeastBossHeight, Cast.Get(figure).Height * place.Scale);
        TopOfBoss = place.Y + _bossHeight;
        _boss.With(Ui.Figure(figure, _bossHeight).Also(new Animator()).Also(new UIEggplantBossEffectHandler()));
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
