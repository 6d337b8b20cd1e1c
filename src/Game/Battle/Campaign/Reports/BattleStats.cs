namespace Sproutmere;

/// <summary>Counts from the beginning of a battle what reports tell about its waves and its end.</summary>
public sealed class BattleStats
{
    private readonly StageManager _stageManager;
    private readonly DeckManager _deckManager;
    private readonly SoldierManager _soldierManager;
    private readonly GameLoop _loop;
    private readonly double _start;
    private readonly LevelProgressStorage _progress; // keeps the sums when the battle is continued another time
    private readonly HashSet<HealthTarget> _watched = []; // fighters are reused
    private readonly Dictionary<string, int> _merges = [];
    private readonly Dictionary<string, int> _enemies = []; // of this wave

    private int _wave; // the last one that was fought, from 1
    private double _waveStart;
    private bool _isFighting;
    private float _expectedHealth; // of all enemies of the stage
    private int _revives;
    private int _rerolls;
    private int _rerollCosts;
    private int _blockersDestroyed;
    private int _blockerCosts;
    private int _shovelAds;
    private int _hammerAds;

    public BattleStats(
        SignalBus signalBus, IStorage storage, StageManager stageManager, DeckManager deckManager, SoldierManager soldierManager, GameLoop loop)
    {
        (_stageManager, _deckManager, _soldierManager) = (stageManager, deckManager, soldierManager);
        (_loop, _start, _progress) = (loop, loop.Time.Seconds, storage.Data.levelProgress);
        if (!_progress.HasActiveGame) // the last battle was left in its first wave
        {
            _progress.DamageReceiveByWave.Clear();
            _progress.DamageToEnemiesByWave.Clear();
            _progress.DamageCausedBySprinklerByWave.Clear();
        }

        signalBus.Subscribe<WaveStateSignal>(OnWaveStateChanged);
        signalBus.Subscribe<WaveEndedSignal>(_ => EndWave());
        signalBus.Subscribe<EnemySoldierSpawnedSignal>(OnEnemySpawned);
        signalBus.Subscribe<PlayerRevivedSignal>(_ => _revives++);
        signalBus.Subscribe<PlantMergeSignal>(OnPlantMerged);
        signalBus.Subscribe<RerollSignal>(signal => (_rerolls, _rerollCosts) = (_rerolls + 1, _rerollCosts + signal.cost));
        signalBus.Subscribe<RewardedAdCompletedSignal>(OnAdWatched);
        signalBus.Subscribe<BlockerUnlockedSignal>(signal =>
        {
            _blockersDestroyed += signal.cost == 0 ? 1 : 0;
            _blockerCosts += signal.cost;
        });
    }

    /// <summary>How far the player has come, from 0 to 1. The wave that is prepared or fought counts.</summary>
    public float PercentCompleted => Math.Min(1, (Stage.WaveIndex + 1f) / Math.Max(1, Stage.WaveCount));

    /// <summary>The damage that each sprinkler has done in this wave.</summary>
    public List<float> SprinklerDamage =>
        [.. Sprinklers.Select(slot => ((PlaceableSprinkler)slot.SlottedPlaceable).TotalDamageCausedByWave)];

    private Battle Stage => _stageManager.ActiveStage;

    private IEnumerable<PlaceablePlant> Plants => Stage.SlotsManagers.SelectMany(board => board.GetPlants());

    private IEnumerable<SprinklerSlot> Sprinklers =>
        Stage.SlotsManagers.SelectMany(board => board.GetSprinklerSlots()).Where(slot => slot.SlottedPlaceable.Exists());

    // Enemies that others have called can make it more than was expected.
    private float EnemyHealthRatio =>
        _expectedHealth > 0 ? Math.Min(1, _progress.DamageToEnemiesByWave.Values.Sum() / _expectedHealth) : 0;

    /// <summary>Tells about the wave that is fought, or has just been cleared.</summary>
    /// <param name="isCleared">Otherwise it is lost, or given up while it is still prepared.</param>
    public WaveInfo DescribeWave(bool isCleared, ProgressionContextInfo context) => new(
        duration: isCleared || _isFighting ? (float)(_loop.Time.Seconds - _waveStart) : 0,
        units_on_field: Plants.GroupBy(HeroOf, LevelOf).ToDictionary(levels => levels.Key, levels => levels.ToList()),
        enemy_counts: isCleared || _isFighting ? new(_enemies) : [],
        percent_completed: isCleared ? 1 : EnemyHealthRatio,
        context);

    /// <param name="attempt">Since the last win.</param>
    public EndRunInfo Describe(StageEndedSignal end, int playerLevel, int attempt, ProgressionContextInfo context)
    {
        NoteSprinklers(); // a lost wave has no end of its own
        return new()
        {
            level_id = playerLevel,
            area_type = Stage.GetAreaType(),
            attempt_number = attempt,
            status = end.win ? "Win" : "Loss",
            loss_reason = end.lossReason ?? "",
            is_revived = _revives,
            percent_completed = PercentCompleted,
            duration_sec = (int)(_loop.Time.Seconds - _start),
            percent_enemy_hp_remaining = EnemyHealthRatio, // what is gone, as those who read it are used to
            percent_remaining_base_hp = Stage.GetTotalHealthRatio(),
            shovel_rv = _shovelAds,
            hammer_rv = _hammerAds,
            rerolls = _rerolls,
            coins_spent_rerolls = _rerollCosts,
            blockers_destroyed = _blockersDestroyed,
            coins_spent_land = _blockerCosts,
            player_power = (int)_deckManager.GetPlayerPower(),
            heroes_max_level = Plants.GroupBy(HeroOf, LevelOf).ToDictionary(levels => levels.Key, levels => levels.Max()),
            hero_merges = _merges,
            sprinklers = Sprinklers.GroupBy(slot => $"{slot.SlottedPlaceable.Settings.sprinklerType}")
                .ToDictionary(slots => slots.Key, slots => slots.Sum(slot => slot.PipeCount)),
            damage_received = InOrder(_progress.DamageReceiveByWave),
            damage_sprinklers = InOrder(_progress.DamageCausedBySprinklerByWave),
            context = context,
        };
    }

    private static string HeroOf(PlaceablePlant plant) => $"{plant.Settings.soldierType}";

    private static int LevelOf(PlaceablePlant plant) => plant.Settings.mergeLevel + 1;

    private static List<float> InOrder(Dictionary<int, float> sums) => [.. sums.OrderBy(sum => sum.Key).Select(sum => sum.Value)];

    private void OnWaveStateChanged(WaveStateSignal signal)
    {
        if (signal.state != WaveState.Playing)
            return;

        foreach (var farm in Stage.Bases.Select(farm => farm.HealthTarget).Where(_watched.Add))
            farm.OnDamaged += amount => Count(_progress.DamageReceiveByWave, amount);
        if (_expectedHealth == 0 && Stage is StageController stage)
            _expectedHealth = stage.Settings.waves.Select((wave, index) => GetHealth(stage.Settings, wave, index)).Sum();

        // A wave that is fought again counts anew.
        (_wave, _waveStart, _isFighting) = (signal.index + 1, _loop.Time.Seconds, true);
        _enemies.Clear();
        _progress.DamageReceiveByWave[_wave] = 0;
        _progress.DamageToEnemiesByWave[_wave] = 0;
    }

    private float GetHealth(StageSettings settings, WaveData wave, int index)
    {
        var (ordinary, boss) = (settings.GetWaveStatFactors(index), settings.GetBossStatFactors(settings.CountBossesBefore(index)));
        return wave.spawns.SelectMany(spawn => spawn.enemies).Sum(enemy =>
            _soldierManager.CreateStatsController(enemy).GetCurrentValue(StatType.Health) * (1 + (enemy.IsBoss() ? boss : ordinary).health));
    }

    private void EndWave()
    {
        NoteSprinklers();
        _isFighting = false;
    }

    private void NoteSprinklers()
    {
        if (_isFighting)
            _progress.DamageCausedBySprinklerByWave[_wave] = SprinklerDamage.Sum();
    }

    private void OnEnemySpawned(EnemySoldierSpawnedSignal signal)
    {
        var kind = $"{signal.enemy.Settings.type}";
        _enemies[kind] = _enemies.GetValueOrDefault(kind) + 1;
        if (_watched.Add(signal.enemy.HealthTarget))
            signal.enemy.HealthTarget.OnHealthChanged += change => Count(_progress.DamageToEnemiesByWave, Math.Max(0, -change));
    }

    private void Count(Dictionary<int, float> sums, float damage) => sums[_wave] = sums.GetValueOrDefault(_wave) + damage;

    private void OnPlantMerged(PlantMergeSignal signal)
    {
        var hero = HeroOf(signal.mergedPlant);
        _merges[hero] = _merges.GetValueOrDefault(hero) + 1;
        TobLogger.LogAlways($"Plant merged {hero} to {signal.mergedPlant.Settings.mergeLevel}");
    }

    private void OnAdWatched(RewardedAdCompletedSignal signal)
    {
        _shovelAds += signal is { isSuccess: true, isSkipped: false, unitId: RewardedAdUnits.SHOVEL } ? 1 : 0;
        _hammerAds += signal is { isSuccess: true, isSkipped: false, unitId: RewardedAdUnits.HAMMER } ? 1 : 0;
    }
}
