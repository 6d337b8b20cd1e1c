namespace Sproutmere;

/// <summary>The fight of a wave: spawns the enemies, and keeps track of all fighters and their damage.</summary>
partial class StageController
{
    // Along the upper edge of the screen. No two enemies of a group come from the same point.
    private static readonly Vector2[] SpawnPositions =
        [new(0, 15.6f), new(-1.3f, 15.9f), new(1.3f, 15.9f), new(-2.6f, 15.6f), new(2.6f, 15.6f), new(-0.7f, 16.8f), new(0.7f, 16.8f)];

    private readonly List<EnemyController> _enemySoldiers = [];
    private readonly List<PlayerController> _playerSoldiers = [];
    private readonly List<Vector2> _freePositions = [];
    private readonly DamageTally _damage = new();

    private IntervalChecker _spawnInterval;
    private int _spawnIndex; // of the group that comes next
    private bool _isGameplayPaused;
    private bool _lastCanSpawnPlants = true;

    /// <summary>Each enemy of a group needs a point of its own to come from.</summary>
    internal static int MostEnemiesInGroup => SpawnPositions.Length;

    /// <summary>The living enemies, in the order in which they came.</summary>
    public IReadOnlyList<EnemyController> EnemySoldiers => _enemySoldiers;

    public IReadOnlyList<PlayerController> PlayerSoldiers => _playerSoldiers;

    /// <summary>Whether there is room for another hero.</summary>
    public bool CanSpawnPlants => _playerSoldiers.Count < GetMaxSoldierCount();

    private bool HasLastGroupCome => _spawnIndex >= CurrentWave.spawns.Count;

    private bool IsWaveCleared => _waveStarted && HasLastGroupCome && _enemySoldiers.Count == 0 && _activeBaseCount > 0;

    /// <summary>The hero with the most damage in this stage. If there was none, a random one of the deck.</summary>
    public SoldierType GetMvpSoldierType() => _damage.Best ?? _deckManager.GetRandomPlaceable(DeckType.Soldier).soldierType;

    /// <summary>Kills all enemies that are present. For developers.</summary>
    public void ForceClearWave()
    {
        for (var count = _enemySoldiers.Count; count > 0 && _enemySoldiers.Count > 0; count--)
            _enemySoldiers[0].HealthTarget.ForceDamage(9999);
    }

    protected override void OnCreated()
    {
        _signalBus.Subscribe<PlayerSoldierSpawnedSignal>(OnPlayerSoldierSpawned);
        _signalBus.Subscribe<EnemySoldierSpawnedSignal>(OnEnemySoldierSpawned);
        _signalBus.Subscribe<SoldierKilledSignal>(OnSoldierKilled);
        _signalBus.Subscribe<GameplayPauseSignal>(signal => _isGameplayPaused = signal.IsPaused);
    }

    protected override void OnUpdate()
    {
        if (_levelStarted && _waveStarted && !HasLastGroupCome && !_isGameplayPaused && _spawnInterval.IsReady())
            SpawnEnemies();
    }

    // The delay of a group is the time until the next one. The first group also waits for its own delay.
    private void SpawnEnemies()
    {
        var group = CurrentWave.spawns[_spawnIndex];
        _spawnInterval.Interval = group.spawnDelay;
        _spawnInterval.Update();
        _spawnIndex++;

        _freePositions.Clear();
        _freePositions.AddRange(SpawnPositions);
        foreach (var settings in group.enemies)
        {
            var enemy = _soldierPool.GetEnemy(settings);
            enemy.Transform.Point = Loop.Random.Pick(_freePositions);
            _freePositions.Remove(enemy.Transform.Point);
            enemy.Activate();
            TobLogger.LogAlways($"Enemy spawned -> {settings.type} ({_enemySoldiers.Count})");
        }
    }

    private void OnEnemySoldierSpawned(EnemySoldierSpawnedSignal signal)
    {
        _enemySoldiers.Add(signal.enemy);
        _damage.Watch(signal.enemy.HealthTarget);
    }

    private void OnPlayerSoldierSpawned(PlayerSoldierSpawnedSignal signal)
    {
        _playerSoldiers.Add(signal.playerSoldier);
        UpdateSoldierCap();
    }

    private void OnSoldierKilled(SoldierKilledSignal signal)
    {
        if (signal.soldier is PlayerController hero)
        {
            if (_playerSoldiers.Remove(hero))
                UpdateSoldierCap();
        }
        else if (_enemySoldiers.Remove((EnemyController)signal.soldier) && IsWaveCleared)
            SetupNextWave();
    }

    private void UpdateSoldierCap()
    {
        if (CanSpawnPlants == _lastCanSpawnPlants)
            return;

        _lastCanSpawnPlants = CanSpawnPlants;
        foreach (var board in _slotManagers)
            board.SetPlantsSpawnState(_lastCanSpawnPlants);
    }

    // Heroes leave the field by themselves when a wave is over.
    private void ClearWave()
    {
        foreach (var enemy in _enemySoldiers.ToArray())
            enemy.Stash();
        _enemySoldiers.Clear();
        _playerSoldiers.Clear();
    }
}
