namespace Sproutmere;

/// <summary>Lets groups of enemies come, and keeps track of all fighters and their damage.</summary>
partial class Battle
{
    private readonly List<SoldierController> _enemySoldiers = [];
    private readonly List<Vector2> _freePositions = [];
    private readonly DamageTally _damage = new();

    /// <summary>Each enemy of a group needs a point of its own to come from.</summary>
    internal static int MostEnemiesInGroup { get; } = BattleFieldSettings.Read().EntryPoints.Count;

    /// <summary>Everyone alive whom the player fights, in the order in which they came: enemies, or the opponent's heroes.</summary>
    public IReadOnlyList<SoldierController> EnemySoldiers => _enemySoldiers;

    public IReadOnlyList<PlayerController> PlayerSoldiers => Player.Soldiers;

    /// <summary>Whether there is room for another of the player's heroes.</summary>
    public bool CanSpawnPlants => Player.CanSpawnPlants(GetMaxSoldierCount());

    /// <summary>How much stronger ordinary enemies are in this wave.</summary>
    public virtual EnemyStatFactors CurrentWaveStatFactors => default;

    /// <summary>Whom the player can send into this battle.</summary>
    public virtual IReadOnlyList<SoldierType> Heroes => [.. _deckManager.GetAllPlaceables(DeckType.Soldier).Select(card => card.soldierType)];

    /// <summary>The player's hero with the most damage in this battle. If there was none, any who could have come.</summary>
    public SoldierType GetMvpSoldierType() => _damage.Best ?? Loop.Random.Pick(Heroes);

    /// <summary>How much stronger a boss is, by the number of bosses in earlier waves.</summary>
    public virtual EnemyStatFactors GetBossStatFactors(int earlierBosses) => default;

    /// <summary>The kinds of enemies that may come until the player builds again.</summary>
    public virtual IEnumerable<EnemySettings> GetExpectedEnemies() => [];

    /// <summary>Kills all enemies that are present. For developers.</summary>
    public void ForceClearWave()
    {
        for (var count = _enemySoldiers.Count; count > 0 && _enemySoldiers.Count > 0; count--)
            _enemySoldiers[0].HealthTarget.ForceDamage(9999);
    }

    /// <summary>How many heroes of a side may fight at once.</summary>
    protected virtual int GetMaxSoldierCount() => int.MaxValue;

    /// <summary>One of <see cref="EnemySoldiers"/> has fallen.</summary>
    protected virtual void OnEnemyFallen() { }

    protected void SpawnGroup(IReadOnlyList<EnemySettings> group)
    {
        _freePositions.Clear();
        _freePositions.AddRange(_field.Settings.EntryPoints);
        foreach (var settings in group)
        {
            var enemy = SoldierPool.GetEnemy(settings);
            enemy.Transform.Point = Loop.Random.Pick(_freePositions);
            _freePositions.Remove(enemy.Transform.Point);
            enemy.Activate();
            TobLogger.LogAlways($"Enemy spawned -> {settings.type} ({_enemySoldiers.Count})");
        }
    }

    /// <summary>Clears the field of enemies. Heroes leave it by themselves when the next phase begins.</summary>
    protected void ClearWave()
    {
        foreach (var enemy in _enemySoldiers.ToArray())
            enemy.Stash();
        _enemySoldiers.Clear();
        Player.ForgetSoldiers();
        Opponent.ForgetSoldiers();
    }

    private void FollowFighters()
    {
        SignalBus.Subscribe<PlayerSoldierSpawnedSignal>(OnPlayerSoldierSpawned);
        SignalBus.Subscribe<EnemySoldierSpawnedSignal>(signal => AddEnemy(signal.enemy));
        SignalBus.Subscribe<SoldierKilledSignal>(OnSoldierKilled);
        SignalBus.Subscribe<PlantPlacedSignal>(OnPlantPlaced);
    }

    private void OnPlayerSoldierSpawned(PlayerSoldierSpawnedSignal signal)
    {
        var hero = signal.playerSoldier;
        var side = SideOf(hero);
        side.Add(hero);
        side.UpdateSoldierCap(GetMaxSoldierCount());
        if (side == Opponent)
            AddEnemy(hero);
    }

    private void AddEnemy(SoldierController enemy)
    {
        _enemySoldiers.Add(enemy);
        _damage.Watch(enemy.HealthTarget);
    }

    private void OnSoldierKilled(SoldierKilledSignal signal)
    {
        if (signal.soldier is PlayerController hero && SideOf(hero) is var side && side.Remove(hero))
            side.UpdateSoldierCap(GetMaxSoldierCount());
        if (_enemySoldiers.Remove(signal.soldier))
        {
            TobLogger.LogAlways($"{signal.soldier.Settings.type} killed ({_enemySoldiers.Count})");
            OnEnemyFallen();
        }
    }

    // There may be enough heroes already.
    private void OnPlantPlaced(PlantPlacedSignal signal)
    {
        var side = signal.plant.IsPvPEnemy() ? Opponent : Player;
        if (!side.CanSpawnPlants(GetMaxSoldierCount()))
            signal.plant.SetSpawnState(false);
    }

    private BattleSide SideOf(PlayerController hero) => hero.IsPvPEnemy ? Opponent : Player;
}
