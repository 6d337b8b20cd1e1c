namespace Sproutmere;

/// <summary>
/// Runs a match. The player picks a first hero and a first sprinkler; then the enemies come on a timetable, whether or not those
/// before them have fallen, until the time is up or the last farm has fallen. There is no break in which to build.
/// </summary>
public sealed class EndlessMatchController : Battle
{
    // On the screen
    private const float Middle = 1150; // of the boards, from above
    private const float MiddleOfThree = 1000; // the third lies further down
    private const float Zoom = 0.93f;

    private EndlessManager _manager;
    private EndlessModeSettings _modeSettings;
    private ChapterManager _chapterManager;
    private LevelProcedural _levelProcedural;
    private EndlessDeck _deck;
    private EndlessDraftController _draftController;
    private EndlessGamePanel _gamePanel;
    private EndlessFinishPanel _finishPanel;
    private EndlessFailPanel _failPanel;

    private IntervalChecker _stageTimer;
    private IntervalChecker _spawnInterval;
    private IReadOnlyList<EnemySettings> _selectedGroup; // comes next
    private int _spawnIndex; // of its step
    private bool _isBetweenWaves;

    public EndlessStageSettings Settings => _manager.CurrentStage;

    /// <summary>The number of waves before this one. It also counts those that come again.</summary>
    public int EndlessWaveIndex { get; private set; }

    public bool IsFighting { get; private set; }

    /// <summary>Seconds for which the player still has to hold out.</summary>
    public float RemainingTime => IsFighting ? MathF.Max(0, _stageTimer.RemainingTime()) : Settings.timeToSurvive;

    public override int WaveCount => Settings.endlessWaves.Count;
    public override string World => Settings.layout.background;
    public override EnemyStatFactors CurrentWaveStatFactors => CurrentWave.statFactors;

    private EndlessWaveData CurrentWave => Settings.endlessWaves[WaveIndex];

    public void Construct(
        EndlessManager manager, EndlessModeSettings modeSettings, ChapterManager chapterManager, LevelProcedural levelProcedural,
        EndlessDeck deck, EndlessDraftController draftController, EndlessGamePanel gamePanel, EndlessFinishPanel finishPanel,
        EndlessFailPanel failPanel)
    {
        _manager = manager;
        _modeSettings = modeSettings;
        _chapterManager = chapterManager;
        _levelProcedural = levelProcedural;
        _deck = deck;
        _draftController = draftController;
        _gamePanel = gamePanel;
        _finishPanel = finishPanel;
        _failPanel = failPanel;
    }

    public override IReadOnlyList<SoldierType> Heroes => _deck.Heroes;

    public int GetCurrentEnemyLevel() =>
        Settings.enemyLevel + Settings.enemyLevelIncreaseAmount * (EndlessWaveIndex / Settings.enemyLevelIncreaseFrequency);

    public override EnemyStatFactors GetBossStatFactors(int earlierBosses) => Settings.bossFactors;

    public override IEnumerable<EnemySettings> GetExpectedEnemies() =>
        Settings.endlessWaves.SelectMany(wave => wave.spawns).SelectMany(spawn => spawn.spawnGroups).SelectMany(group => group);

    protected override float GetPlayerBaseMaxHealth() => _chapterManager.GetFarmHealth(Settings.baseHealth);

    protected override int GetMaxSoldierCount() => _modeSettings.MaxPlantCount;

    // Whoever builds all the time needs a field that stands still.
    protected override Framing? GetFraming(WaveState state) => new(Bases.Count > 2 ? MiddleOfThree : Middle, Zoom);

    protected override void OnCreated()
    {
        base.OnCreated();
        SignalBus.Subscribe<GameplayPauseSignal>(OnPaused);
    }

    protected override void OnStarted()
    {
        AudioManager.Instance.PlayMusic(AudioType.Music);
        AudioManager.Instance.PlayMusic(AudioType.Ambiance);
        base.OnStarted();
    }

    protected override void OnUpdate()
    {
        if (!IsRunning || !IsFighting || IsPaused)
            return;

        if (!_isBetweenWaves && _spawnInterval.IsReady())
            SpawnEnemies();
        if (_stageTimer.IsReady())
            EndStage(win: true, lossReason: null);
    }

    protected override void SetupFirstWave()
    {
        _levelProcedural.GenerateLevel(Settings.layout, AddBaseController);
        SetCoins(Settings.startMoney, "EndlessStart");
        IsRunning = true;
        TobLogger.LogAlways($"Preparing first wave ({WaveIndex}/{WaveCount})");
        ChangeWaveState(WaveState.Constructing);
        Begin().Forget();
    }

    private async Task Begin()
    {
        await _draftController.StartDraft(PlaceableType.Plant);
        await Loop.Waits.While(() => Loop.Time.Scale == 0, this); // or a lesson about the next cards could begin over the settings
        await _draftController.StartDraft(PlaceableType.Sprinkler);
        TobLogger.LogAlways("Starting wave");
        _stageTimer = new(Settings.timeToSurvive);
        _stageTimer.Update();
        IsFighting = true;
        ChangeWaveState(WaveState.Playing);
        PrepareWave();
    }

    private void PrepareWave()
    {
        if (!IsRunning)
            return;

        _isBetweenWaves = false;
        PrepareSpawn(0);
        if (_selectedGroup.FirstOrDefault(enemy => enemy.IsBoss()) is { } boss)
            _gamePanel.ShowBossApproach(boss);
    }

    private void PrepareSpawn(int index)
    {
        _spawnIndex = index;
        var spawn = CurrentWave.spawns[index];
        _selectedGroup = Loop.Random.Pick(spawn.spawnGroups);
        _spawnInterval = new(spawn.spawnDelay);
        _spawnInterval.Update();
    }

    private void SpawnEnemies()
    {
        SpawnGroup(_selectedGroup);
        if (_spawnIndex + 1 < CurrentWave.spawns.Count)
            PrepareSpawn(_spawnIndex + 1);
        else
            AdvanceWave();
    }

    private void AdvanceWave()
    {
        _isBetweenWaves = true;
        TobLogger.LogAlways($"Last spawn ({EnemySoldiers.Count})");
        this.After(CurrentWave.waveDelay, PrepareWave);
        EndlessWaveIndex++;
        WaveIndex = WaveIndex + 1 < WaveCount ? WaveIndex + 1 : Settings.repeatWaveIndex;
        TobLogger.LogAlways($"Preparing next wave ({WaveIndex}/{WaveCount})");
    }

    protected override void OnSideDestroyed(BattleSide side) => EndStage(win: false, "Base destroyed");

    // The win is saved together with its rewards, so the player can close the game at any time after it.
    protected override void OnStageEnded(bool win)
    {
        _stageTimer?.Pause();
        if (win)
            _finishPanel.SetRewards(_manager.CompleteStage());
        else
            _failPanel.SetRewards(_manager.GetDefeatRewards(_manager.ActiveStageIndex));
    }

    private void OnPaused(GameplayPauseSignal signal)
    {
        if (signal.IsPaused)
            _stageTimer?.Pause();
        else
            _stageTimer?.Unpause();
    }
}
