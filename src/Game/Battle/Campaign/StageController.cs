using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>
/// Runs a stage from its first placement phase until it is won or lost. Before each wave the player places what is offered;
/// then the wave's enemies come in groups until the last one has fallen, or all farms have.
/// </summary>
public partial class StageController : Component, ISceneService
{
    private const float SecondsBetweenWaves = 3;
    private const float SecondsBeforeResult = 3;
    private const float SecondsOfPatience = 0.1f; // until it checks again whether the battle is still paused

    private readonly List<BaseController> _bases = [];
    private readonly List<SlotsManager> _slotManagers = [];

    private SignalBus _signalBus;
    private GameManager _gameManager;
    private StageManager _stageManager;
    private ChapterManager _chapterManager;
    private DeckManager _deckManager;
    private CurrencyManager _currencyManager;
    private RerollController _rerollController;
    private ISoldierPool _soldierPool;
    private SoldierRepository _soldierRepository;
    private LevelProcedural _levelProcedural;
    private PlaceableSelectionPopup _offer;
    private GamePanel _gamePanel;

    private int _offerIndex; // of the offers of this wave
    private int _activeBaseCount;
    private bool _levelStarted;
    private bool _waveStarted;

    /// <summary>The wave being prepared or fought, from 0.</summary>
    public int WaveIndex { get; private set; }

    public StageSettings Settings => GetCurrentLevelData().stageSettings;
    public EnemyStatFactors CurrentWaveStatFactors => Settings.GetWaveStatFactors(WaveIndex);
    public IReadOnlyList<SlotsManager> SlotsManagers => _slotManagers;
    public IReadOnlyList<BaseController> Bases => _bases;
    public bool HasMultipleBases => _bases.Count > 1;

    public bool IsLastWave => WaveIndex >= Settings.waves.Count - 1;

    /// <summary>Whether there is another chance to build, so that coins are still of use.</summary>
    public bool CanStillPlace => !_waveStarted || !IsLastWave;

    private WaveData CurrentWave => Settings.waves[Math.Min(WaveIndex, Settings.waves.Count - 1)];

    public void Construct(
        SignalBus signalBus, GameManager gameManager, StageManager stageManager, ChapterManager chapterManager, DeckManager deckManager,
        CurrencyManager currencyManager, RerollController rerollController, ISoldierPool soldierPool, SoldierRepository soldierRepository,
        LevelProcedural levelProcedural, PlaceableSelectionPopup offer, GamePanel gamePanel)
    {
        _signalBus = signalBus;
        _gameManager = gameManager;
        _stageManager = stageManager;
        _chapterManager = chapterManager;
        _deckManager = deckManager;
        _currencyManager = currencyManager;
        _rerollController = rerollController;
        _soldierPool = soldierPool;
        _soldierRepository = soldierRepository;
        _levelProcedural = levelProcedural;
        _offer = offer;
        _gamePanel = gamePanel;
        stageManager.SetActiveStage(this);
    }

    /// <summary>Adds a farm with its board.</summary>
    public void AddBaseController(BaseController farm)
    {
        farm.OnBaseDestroyed += OnBaseDestroyed;
        farm.SetHealth(GetPlayerBaseMaxHealth());
        _bases.Add(farm);
        _slotManagers.Add(farm.Object.FindAbove<SlotsManager>());
        _activeBaseCount++;
    }

    /// <summary>The remaining health of all farms, from 0 to 1.</summary>
    public float GetTotalHealthRatio() =>
        _bases.Sum(farm => farm.HealthTarget.CurrentHealth) / (GetPlayerBaseMaxHealth() * _bases.Count);

    /// <summary>The index of the best seed pack won so far, or -1.</summary>
    public int GetEarnedRewardIndex()
    {
        var packs = Settings.packRewards;
        for (var i = packs.Count - 1; i >= 0; i--)
        {
            if (packs[i].level < WaveIndex)
                return i;
        }

        return -1;
    }

    /// <summary>The health of each farm. Past the last written level, it grows with the player's level.</summary>
    protected virtual float GetPlayerBaseMaxHealth()
    {
        var levelsBeyond = _chapterManager.EndlessLevelIndex - _chapterManager.GetTotalLevelCount();
        if (levelsBeyond <= 0)
            return Settings.Health;

        var last = _chapterManager.GetLastChapterData().GetLastLevel().stageSettings;
        return last.Health + levelsBeyond / _chapterManager.PlayerHealthIncreaseInterval * _chapterManager.PlayerHealthIncreaseAmount;
    }

    /// <summary>How many heroes may fight at once.</summary>
    protected virtual int GetMaxSoldierCount() => _soldierRepository.MaxSoldierCount;

    protected virtual LevelData GetCurrentLevelData() => _chapterManager.GetCurrentLevelData();

    // All others have subscribed before, so that they are ready when the stage begins.
    protected override void OnStarted()
    {
        _signalBus.Subscribe<GameStateSignal>(OnGameStateChanged);
        _offer.OnStartClick += OnStartClick;
        _offer.OnRerollClick += OnPlaceablesRerolled;
        AudioManager.Instance?.PlayMusic(AudioType.Music);
        AudioManager.Instance?.PlayMusic(AudioType.Ambiance);
        _gameManager.ChangeState(GameState.Playing);
    }

    protected override void OnDestroyed() => _stageManager.SetActiveStage(null);

    private void OnGameStateChanged(GameStateSignal signal)
    {
        if (signal.state == GameState.Playing)
            SetupFirstWave();
        else
            ClearWave();
    }

    private void SetupFirstWave()
    {
        var isNew = _slotManagers.Count == 0;
        if (isNew)
            _levelProcedural.GenerateLevel(GetCurrentLevelData().layout, AddBaseController);

        if (IsKept && _stateSaver.HasSavedState)
            LoadState();
        else
            StartAfresh(isNew);

        _levelStarted = true;
        TobLogger.LogAlways($"Preparing first wave ({WaveIndex}/{Settings.waves.Count})");
        OpenPlacement();
        _signalBus.Fire(new WaveStateSignal(WaveState.Constructing, WaveIndex, Settings.waves.Count)); // lessons need the offer
        if (_activeBaseCount < 1)
            ResolveBaseDestruction();
    }

    private void StartAfresh(bool isNew)
    {
        if (!isNew)
        {
            _perkSceneManager.ClearAllEffects();
            foreach (var board in _slotManagers)
                board.Initialize();
        }

        WaveIndex = 0;
        SetCoins(Settings.startMoney, "WaveStart");
        _rerollController.Reset();
        _expManager.Reset();
    }

    /// <summary>Offers things to place, and waits for the player to begin the wave.</summary>
    private void OpenPlacement()
    {
        _spawnIndex = 0;
        _offerIndex = 0;
        _gamePanel.ShowWave(WaveIndex, Settings.waves.Count, CurrentWave.Bosses.FirstOrDefault());
        ShowOffer();
    }

    private void ShowOffer()
    {
        _offer.SetupForLevel(CreatePlaceableList(CurrentWave.placeableGroups[_offerIndex]));
        _offer.Show();
    }

    private List<PlaceableSettings> CreatePlaceableList(PlaceableGroup group) =>
        [.. group.datas.Select(item => item.isDeckItem ? _deckManager.GetRandomPlaceable(item.deckType) : item.setting)];

    private void OnPlaceablesRerolled(RerollType type)
    {
        if (!_levelStarted || _waveStarted)
            return;

        _offerIndex = (_offerIndex + 1) % CurrentWave.placeableGroups.Count;
        _rerollController.Use(type);
        ShowOffer();
    }

    private void OnStartClick()
    {
        if (_slotManagers.Exists(board => board.GetPlants().Count > 0))
            TriggerWave();
        else
        {
            _signalBus.Fire(new ShowWarningPopupSignal(
                TriggerWave, null, LocalizationService.Get(empty_field), LocalizationService.Get(empty_field_description)));
        }
    }

    private void TriggerWave()
    {
        if (!_levelStarted || _waveStarted)
            return;

        TobLogger.LogAlways("Starting wave");
        AudioManager.Instance?.PlaySound(AudioType.MainMenuFightButtonClick);
        PreparePlayerPools();
        _offer.Hide();
        _waveStarted = true;
        _signalBus.Fire(new WaveStateSignal(WaveState.Playing, WaveIndex, Settings.waves.Count));
        _spawnInterval = new(CurrentWave.spawns[0].spawnDelay);
        _spawnInterval.Update();
    }

    private void PreparePlayerPools()
    {
        var heroes = _slotManagers.SelectMany(board => board.GetPlants()).Select(plant => plant.Settings.soldierSettings).ToHashSet();
        foreach (var hero in heroes)
            _soldierPool.AddToPlayerPoolExternal(hero);
        _soldierPool.RemoveUnusedPlayerPools(heroes);
    }

    private void SetupNextWave()
    {
        var wave = CurrentWave;
        AudioManager.Instance?.PlaySound(AudioType.PvPWinRound);
        _signalBus.Fire(new WaveEndedSignal(WaveIndex, wave.HasBoss()));
        _gamePanel.PayCoins(wave.rewardGold);
        WaveIndex++;
        _waveStarted = false;
        _rerollController.ResetSoft();
        if (WaveIndex < Settings.waves.Count)
            _nextWave = this.After(SecondsBetweenWaves, PrepareNextWave);
        else
            EndStage(win: true, lossReason: null);
    }

    private void PrepareNextWave()
    {
        // A shot that was still in the air may have destroyed the last farm. It has to be rebuilt first.
        if (!_levelStarted || _activeBaseCount < 1)
            return;

        // The last kill may have earned a perk, which is chosen first.
        if (_isGameplayPaused)
        {
            _nextWave = this.After(SecondsOfPatience, PrepareNextWave);
            return;
        }

        TobLogger.LogAlways($"Preparing next wave ({WaveIndex}/{Settings.waves.Count})");
        ClearWave();
        _signalBus.Fire(new WaveStateSignal(WaveState.Constructing, WaveIndex, Settings.waves.Count));
        OpenPlacement();
        SaveState();
    }

    private void OnBaseDestroyed()
    {
        TobLogger.LogAlways($"Base destroyed ({_activeBaseCount}/{_bases.Count})");
        AudioManager.Instance?.PlaySound(AudioType.BaseEliminate);
        _activeBaseCount--;
        _signalBus.Fire(new BaseDestroyedSignal(_activeBaseCount));
        if (_activeBaseCount < 1)
            ResolveBaseDestruction();
    }

    private void EndStage(bool win, string lossReason)
    {
        if (!_levelStarted)
            return;

        TobLogger.LogAlways($"Ending stage (win -> {win} / wave -> {WaveIndex}/{Settings.waves.Count})");
        _levelStarted = false;
        _signalBus.Fire(new StageEndedSignal(win, WaveIndex, lossReason));
        _offer.Hide();
        if (win)
            ConfigureFinishPanelRewards();
        else
            ConfigureFailPanelRewards();
        _gameManager.ClearSavedGame();
        this.After(SecondsBeforeResult, () => ShowResult(win));
    }

    private void ShowResult(bool win)
    {
        AudioManager.Instance?.PlaySound(win ? AudioType.LevelEnd : AudioType.LevelFail);
        if (win)
            _gameManager.FinishLevel();
        else
            _gameManager.FailLevel();
    }
}
