namespace Sproutmere;

/// <summary>Counts from the beginning of a battle what reports tell about it at its end.</summary>
public sealed class BattleStats
{
    private readonly StageManager _stageManager;
    private readonly DeckManager _deckManager;
    private readonly GameLoop _loop;
    private readonly double _start;
    private readonly Dictionary<string, int> _merges = [];
    private readonly SortedDictionary<int, float> _baseDamage = []; // by wave
    private readonly SortedDictionary<int, float> _sprinklerDamage = [];

    private int _waveIndex;
    private int _waveTotal = 1;
    private int _revives;
    private int _rerolls;
    private int _rerollCosts;
    private int _blockersDestroyed;
    private int _blockerCosts;

    public BattleStats(SignalBus signalBus, StageManager stageManager, DeckManager deckManager, GameLoop loop)
    {
        (_stageManager, _deckManager, _loop, _start) = (stageManager, deckManager, loop, loop.Time.Seconds);
        signalBus.Subscribe<WaveStateSignal>(OnWaveStateChanged);
        signalBus.Subscribe<WaveEndedSignal>(_ => NoteSprinklers());
        signalBus.Subscribe<PlayerRevivedSignal>(_ => _revives++);
        signalBus.Subscribe<PlantMergeSignal>(OnPlantMerged);
        signalBus.Subscribe<RerollSignal>(signal => (_rerolls, _rerollCosts) = (_rerolls + 1, _rerollCosts + signal.cost));
        signalBus.Subscribe<BlockerUnlockedSignal>(signal =>
        {
            _blockersDestroyed += signal.cost == 0 ? 1 : 0;
            _blockerCosts += signal.cost;
        });
    }

    private Battle Stage => _stageManager.ActiveStage;

    /// <param name="attempt">Since the last win.</param>
    public EndRunInfo Describe(StageEndedSignal end, int playerLevel, int attempt, ProgressionContextInfo context)
    {
        if (!end.win)
            NoteSprinklers(); // the last wave had no end

        return new()
        {
            level_id = playerLevel,
            area_type = $"{Stage.Bases.Count}_Base_{Stage.SlotsManagers[0].GetMaxRing()}_Ring",
            attempt_number = attempt,
            status = end.win ? "Win" : "Loss",
            loss_reason = end.lossReason,
            is_revived = _revives,
            percent_completed = (_waveIndex + 1f) / _waveTotal,
            duration_sec = (int)(_loop.Time.Seconds - _start),
            percent_remaining_base_hp = Stage.GetTotalHealthRatio(),
            rerolls = _rerolls,
            coins_spent_rerolls = _rerollCosts,
            blockers_destroyed = _blockersDestroyed,
            coins_spent_land = _blockerCosts,
            player_power = (int)_deckManager.GetPlayerPower(),
            heroes_max_level = Stage.SlotsManagers.SelectMany(board => board.GetPlants()).GroupBy(plant => $"{plant.Settings.soldierType}")
                .ToDictionary(plants => plants.Key, plants => plants.Max(plant => plant.Settings.mergeLevel) + 1),
            hero_merges = _merges,
            sprinklers = Sprinklers().GroupBy(slot => $"{slot.SlottedPlaceable.Settings.sprinklerType}")
                .ToDictionary(slots => slots.Key, slots => slots.Sum(slot => slot.PipeCount)),
            damage_received = [.. _baseDamage.Values],
            damage_sprinklers = [.. _sprinklerDamage.Values],
            context = context,
        };
    }

    private IEnumerable<SprinklerSlot> Sprinklers() =>
        Stage.SlotsManagers.SelectMany(board => board.GetSprinklerSlots()).Where(slot => slot.SlottedPlaceable.Exists());

    private void OnWaveStateChanged(WaveStateSignal signal)
    {
        if (signal.state != WaveState.Playing)
            return;

        if (_baseDamage.Count == 0)
        {
            foreach (var farm in Stage.Bases)
                farm.HealthTarget.OnDamaged += amount => _baseDamage[_waveIndex] += amount;
        }

        (_waveIndex, _waveTotal) = (signal.index, signal.total);
        _baseDamage[_waveIndex] = 0; // a wave that is fought again counts anew
    }

    private void OnPlantMerged(PlantMergeSignal signal)
    {
        var hero = $"{signal.mergedPlant.Settings.soldierType}";
        _merges[hero] = _merges.GetValueOrDefault(hero) + 1;
    }

    private void NoteSprinklers() =>
        _sprinklerDamage[_waveIndex] = Sprinklers().Sum(slot => ((PlaceableSprinkler)slot.SlottedPlaceable).TotalDamageCausedByWave);
}
