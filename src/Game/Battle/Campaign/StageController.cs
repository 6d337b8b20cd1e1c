using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>
/// Runs a stage from its first placement phase until it is won or lost. Before each wave the player places what is offered;
/// then the wave's enemies come in groups until the last one has fallen, or all farms have.
/// </summary>
public partial class StageController : Battle
{
    private const float SecondsBetweenWaves = 2;
    private const float SecondsOfPatience = 0.1f; // until it checks again whether the battle is still paused
    private const float LastBlows = 2.5f; // of each hero, that the last enemies can still take

    private ChapterManager _chapterManager;
    private DeckManager _deckManager;
    private RerollController _rerollController;
    private ExpManager _expManager;
    private SoldierRepository _soldierRepository;
    private LevelProcedural _levelProcedural;
    private PlaceableSelectionPopup _offer;
    private GamePanel _gamePanel;
    private TimeManager _timeManager;

    private IntervalChecker _spawnInterval;
    private int _spawnIndex; // of the group that comes next
    private int _offerIndex; // of the offers of this wave
    private List<PlaceableSettings> _offered = []; // last in this wave
    private Randomness _cards; // draws the offers
    private bool _waveStarted;

    public StageSettings Settings => GetCurrentLevelData().stageSettings;

    public override int WaveCount => Settings.waves.Count;
    public override bool IsLastWave => WaveIndex >= WaveCount - 1;

    public override bool IsNearlyWon =>
        IsLastWave && _waveStarted && HasLastGroupCome && EnemySoldiers.Sum(enemy => enemy.HealthTarget.CurrentHealth)
        < LastBlows * PlayerSoldiers.Sum(hero => hero.Stats.GetCurrentValue(StatType.Attack));

    public override string World => GetCurrentLevelData().layout.background;
    public override bool CanStillPlace => !_waveStarted || !IsLastWave;
    public override EnemyStatFactors CurrentWaveStatFactors => Settings.GetWaveStatFactors(WaveIndex);

    /// <summary>Whether no more enemies come in this wave, except those whom others call.</summary>
    public bool HasLastGroupCome => _spawnIndex >= CurrentWave.spawns.Count;

    private WaveData CurrentWave => Settings.waves.GetClamped(WaveIndex);
    private bool HasGroupFallen => _spawnIndex > 0 && EnemySoldiers.Count == 0; // then the next one doesn't keep anybody waiting

    public void Construct(
        ChapterManager chapterManager, DeckManager deckManager, RerollController rerollController, ExpManager expManager,
        SoldierRepository soldierRepository, LevelProcedural levelProcedural, PlaceableSelectionPopup offer, GamePanel gamePanel,
        TimeManager timeManager)
    {
        _chapterManager = chapterManager;
        _deckManager = deckManager;
        _rerollController = rerollController;
        _expManager = expManager;
        _soldierRepository = soldierRepository;
        _levelProcedural = levelProcedural;
        _offer = offer;
        _gamePanel = gamePanel;
        _timeManager = timeManager;
    }

    public override EnemyStatFactors GetBossStatFactors(int earlierBosses) => Settings.GetBossStatFactors(earlierBosses);

    public override IEnumerable<EnemySettings> GetExpectedEnemies() => CurrentWave.spawns.SelectMany(spawn => spawn.enemies);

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

    protected override float GetPlayerBaseMaxHealth() => _chapterManager.GetFarmHealth(Settings.Health);

    protected override int GetMaxSoldierCount() => _soldierRepository.MaxSoldierCount;

    protected virtual LevelData GetCurrentLevelData() => _chapterManager.GetCurrentLevelData();

    protected override void OnStarted()
    {
        _offer.OnStartClick += OnStartClick;
        _offer.OnRerollClick += OnPlaceablesRerolled;
        AudioManager.Instance.PlayMusic(AudioType.Music);
        AudioManager.Instance.PlayMusic(AudioType.Ambiance);
        base.OnStarted();
    }

    protected override void OnUpdate()
    {
        if (IsRunning && _waveStarted && !HasLastGroupCome && !IsPaused && (_spawnInterval.IsReady() || HasGroupFallen))
            SpawnEnemies();
    }

    protected override void SetupFirstWave()
    {
        var isNew = SlotsManagers.Count == 0;
        _rerollController.Settings = Settings.rerollSettings;
        if (isNew)
            _levelProcedural.GenerateLevel(GetCurrentLevelData().layout, AddBaseController);

        var isContinued = _stateSaver.HasSavedState;
        _cards = new(isContinued ? _stateSaver.Offer.seed : Loop.Random.Range(0, int.MaxValue));
        if (isContinued)
            LoadState();
        else
            StartAfresh(isNew);

        IsRunning = true;
        TobLogger.LogAlways($"Preparing first wave ({WaveIndex}/{WaveCount})");
        OpenPlacement(isContinued);
        ChangeWaveState(WaveState.Constructing); // lessons need the offer
        if (isContinued)
            _stateSaver.BringRest();
        else
            SaveWave();
        if (Player.ActiveBaseCount < 1)
            ResolveBaseDestruction();
    }

    private void StartAfresh(bool isNew)
    {
        if (!isNew)
        {
            _perkSceneManager.ClearAllEffects();
            foreach (var board in SlotsManagers)
                board.Initialize();
        }

        WaveIndex = 0;
        SetCoins(Settings.startMoney, "WaveStart");
        _rerollController.Reset();
        _expManager.Reset();
    }

    /// <summary>Offers things to place, and waits for the player to begin the wave.</summary>
    private void OpenPlacement(bool isContinued = false)
    {
        _spawnIndex = 0;
        _offerIndex = 0;
        _offered = [];
        _gamePanel.ShowWave(WaveIndex, WaveCount, CurrentWave.Bosses.FirstOrDefault());
        if (!isContinued || !TryLoadOffer())
            ShowOffer();
    }

    private void ShowOffer() => ShowOffer(DrawOther(CurrentWave.placeableGroups[_offerIndex], _offered));

    private void ShowOffer(List<PlaceableSettings> cards)
    {
        _offered = cards;
        _offer.SetupForLevel(_offered);
        _offer.Show();
    }

    /// <summary>Nobody pays for the cards that lay there before, as long as the deck has others.</summary>
    private List<PlaceableSettings> DrawOther(PlaceableGroup group, List<PlaceableSettings> before)
    {
        var canDiffer = group.datas.Any(item => item.isDeckItem && _deckManager.GetAllPlaceables(item.deckType).Count > 1);
        var cards = CreatePlaceableList(group);
        while (canDiffer && cards.All(before.ToList().Remove)) // in any order
            cards = CreatePlaceableList(group);
        return cards;
    }

    private List<PlaceableSettings> CreatePlaceableList(PlaceableGroup group) => [.. group.datas.Select(CreatePlaceable)];

    // Where no farm has room for another sprinkler, a hero comes instead.
    private PlaceableSettings CreatePlaceable(StoreItemData item)
    {
        IReadOnlyList<PlaceableSettings> fitting = [.. (item.isDeckItem ? _deckManager.GetAllPlaceables(item.deckType) : [item.setting]).Where(HasRoom)];
        return fitting.Count == 1 ? fitting[0] : _cards.Pick(fitting.Count > 0 ? fitting : _deckManager.GetAllPlaceables(DeckType.Soldier));
    }

    private bool HasRoom(PlaceableSettings card) =>
        card.type != PlaceableType.Sprinkler || SlotsManagers.Any(board => board.GetEmptySprinklerSlot(card) != null);

    private void OnPlaceablesRerolled(RerollType type)
    {
        if (!IsRunning || _waveStarted)
            return;

        _offerIndex = (_offerIndex + 1) % CurrentWave.placeableGroups.Count;
        _rerollController.Use(type);
        ShowOffer();
        if (type != RerollType.Coin)
            Save();
    }

    private void OnStartClick()
    {
        if (SlotsManagers.Any(board => board.GetPlants().Count > 0))
            TriggerWave();
        else
        {
            SignalBus.Fire(new ShowWarningPopupSignal(
                TriggerWave, null, LocalizationService.Get(empty_field), LocalizationService.Get(empty_field_description)));
        }
    }

    private void TriggerWave()
    {
        if (!IsRunning || _waveStarted)
            return;

        TobLogger.LogAlways("Starting wave");
        AudioManager.Instance.PlaySound(AudioType.MainMenuFightButtonClick);
        PreparePlayerPools();
        _offer.Hide();
        _waveStarted = true;
        ChangeWaveState(WaveState.Playing);
        _spawnInterval = new(CurrentWave.spawns[0].spawnDelay);
        _spawnInterval.Update();
    }

    private void PreparePlayerPools()
    {
        var heroes = SlotsManagers.SelectMany(board => board.GetPlants()).Select(plant => plant.Settings.soldierSettings).ToHashSet();
        foreach (var hero in heroes)
            SoldierPool.AddToPlayerPoolExternal(hero);
        SoldierPool.RemoveUnusedPlayerPools(heroes);
    }

    // The delay of a group is the time until the next one. The first group also waits for its own delay.
    private void SpawnEnemies()
    {
        var group = CurrentWave.spawns[_spawnIndex];
        _spawnInterval.Interval = group.spawnDelay;
        _spawnInterval.Update();
        _spawnIndex++;
        SpawnGroup(group.enemies);
        if (HasLastGroupCome)
            TobLogger.LogAlways($"Last spawn ({EnemySoldiers.Count})");
    }

    protected override void OnEnemyFallen()
    {
        if (_waveStarted && HasLastGroupCome && EnemySoldiers.Count == 0 && Player.ActiveBaseCount > 0)
            SetupNextWave();
    }

    private void SetupNextWave()
    {
        var wave = CurrentWave;
        AudioManager.Instance.PlaySound(AudioType.PvPWinRound);
        SignalBus.Fire(new WaveEndedSignal(WaveIndex, wave.HasBoss()));
        _gamePanel.PayCoins(wave.rewardGold);
        WaveIndex++;
        _waveStarted = false;
        _rerollController.ResetSoft();
        if (WaveIndex < WaveCount)
            _nextWave = this.After(SecondsBetweenWaves, PrepareNextWave).HurriesWithPress(from: SecondsOfFall);
        else
        {
            _timeManager.ShowSlowly(); // the last blow
            EndStage(win: true, lossReason: null);
        }
    }

    private void PrepareNextWave()
    {
        // A shot that was still in the air may have destroyed the last farm. It has to be rebuilt first.
        if (!IsRunning || Player.ActiveBaseCount < 1)
            return;

        // The last kill may have earned a perk, which is chosen first.
        if (IsPaused)
        {
            _nextWave = this.After(SecondsOfPatience, PrepareNextWave);
            return;
        }

        TobLogger.LogAlways($"Preparing next wave ({WaveIndex}/{WaveCount})");
        ClearWave();
        ChangeWaveState(WaveState.Constructing);
        OpenPlacement();
        SaveWave();
    }

    protected override void OnSideDestroyed(BattleSide side) => ResolveBaseDestruction();
}
