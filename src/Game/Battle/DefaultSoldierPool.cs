namespace Sproutmere;

/// <summary>The fighters of a battle against enemies. A few of each kind are created between the waves, so that the fight isn't held up.</summary>
public sealed class DefaultSoldierPool : ISoldierPool
{
    private const int CopiesPerKind = 5;

    private readonly Dictionary<SoldierSettings, Pool<SoldierController>> _enemyPoolMap = [];
    private readonly Dictionary<SoldierSettings, Pool<SoldierController>> _playerPoolMap = [];
    private readonly SignalBus _signalBus;
    private readonly StageManager _stageManager;
    private readonly BattleField _field;
    private readonly HeroSkinsManager _heroSkinsManager;

    private int _bossCount; // in earlier waves
    private int _bossCountTemp; // in this wave

    public DefaultSoldierPool(SignalBus signalBus, StageManager stageManager, BattleField field, HeroSkinsManager heroSkinsManager)
    {
        _signalBus = signalBus;
        _stageManager = stageManager;
        _field = field;
        _heroSkinsManager = heroSkinsManager;
        _signalBus.Subscribe<WaveStateSignal>(OnWaveStateChanged);
        _signalBus.Subscribe<BaseDestroyedSignal>(OnBaseDestroyed);
    }

    public PlayerController GetPlayer(SoldierSettings settings, int level, BaseController baseController)
    {
        if (!_playerPoolMap.ContainsKey(settings))
        {
            TobLogger.LogAlways($"Player pool missing at spawn time. Creating fallback pool for {settings.type}");
            AddToPlayerPoolExternal(settings);
        }

        var hero = (PlayerController)_playerPoolMap[settings].Pop();
        hero.Object.Active = true;
        hero.BaseController = baseController;
        hero.UpdateLevel(level);
        _signalBus.Fire(new PlayerSoldierSpawnedSignal(settings, hero));
        hero.HealthTarget.SetHealth(hero.Stats.GetCurrentValue(StatType.Health));
        return hero;
    }

    public EnemyController GetEnemy(SoldierSettings settings)
    {
        AddToEnemyPoolExternal(settings);
        var enemy = (EnemyController)_enemyPoolMap[settings].Pop();
        enemy.Object.Active = true;
        enemy.RecreateStatsController(); // enemies may have risen to a higher level since its last fight
        if (_stageManager.ActiveStage is { } stage)
            enemy.SetWaveFactors(enemy.IsBoss ? stage.GetBossStatFactors(_bossCount) : stage.CurrentWaveStatFactors);
        if (enemy.IsBoss)
        {
            _bossCountTemp++;
            TobLogger.LogAlways($"Boss Count: {_bossCount}");
            TobLogger.LogAlways($"Boss Count Temp: {_bossCountTemp}");
        }

        enemy.UpdateLevel(1);
        _signalBus.Fire(new EnemySoldierSpawnedSignal(enemy));
        return enemy;
    }

    public void SpawnCustomEnemy(SoldierSettings settings, Vector2 position)
    {
        var enemy = GetEnemy(settings);
        enemy.IsSummon = true;
        enemy.Transform.Point = position;
        enemy.Activate();
        enemy.ForceAreaEntered();
        TobLogger.LogAlways($"Custom enemy spawned {settings.type} ({_stageManager.ActiveStage?.EnemySoldiers.Count})");
    }

    public void CreateEnemyPool()
    {
        if (_stageManager.ActiveStage is not { } stage)
            return;

        var wanted = stage.GetExpectedEnemies().ToHashSet<SoldierSettings>();
        foreach (var settings in wanted)
            AddEnemies(settings, settings is EnemySettings boss && boss.IsBoss() ? 1 : CopiesPerKind);

        // Some enemies call others during the fight.
        var called = wanted.SelectMany(settings => _enemyPoolMap[settings].First.GetSpawnData()).ToArray();
        foreach (var settings in called)
            AddEnemies(settings, CopiesPerKind);
        wanted.UnionWith(called);
        RemoveOthers(_enemyPoolMap, wanted);
    }

    public void AddToEnemyPoolExternal(SoldierSettings settings) => AddEnemies(settings, CopiesPerKind);

    public void AddToPlayerPoolExternal(SoldierSettings settings)
    {
        if (settings != null && !_playerPoolMap.ContainsKey(settings))
            _playerPoolMap[settings] = CreatePool(settings, CopiesPerKind, _heroSkinsManager.GetInfo(settings.type).GetPath(settings.rank));
    }

    public void RemoveUnusedPlayerPools(IReadOnlySet<SoldierSettings> activeSettings) => RemoveOthers(_playerPoolMap, activeSettings);

    /// <summary>Sets the number of bosses in earlier waves, when a saved stage is resumed.</summary>
    public void SetBossCount(int count) => _bossCount = count;

    private void AddEnemies(SoldierSettings settings, int amount)
    {
        if (!_enemyPoolMap.ContainsKey(settings))
            _enemyPoolMap[settings] = CreatePool(settings, amount);
    }

    private Pool<SoldierController> CreatePool(SoldierSettings settings, int amount, string figure = null) =>
        new(() => SpecialAttacks.Template(settings, figure), _field.Object, amount, soldier => soldier.SetData(settings));

    private static void RemoveOthers(Dictionary<SoldierSettings, Pool<SoldierController>> pools, IReadOnlySet<SoldierSettings> wanted)
    {
        foreach (var (settings, pool) in pools.ToArray())
        {
            if (wanted.Contains(settings))
                continue;
            pool.Clear();
            pools.Remove(settings);
        }
    }

    private void OnWaveStateChanged(WaveStateSignal signal)
    {
        if (signal.state != WaveState.Constructing)
            return;

        _bossCount += _bossCountTemp;
        _bossCountTemp = 0;
        CreateEnemyPool();
    }

    // A lost wave is played again, so its bosses don't count yet.
    private void OnBaseDestroyed(BaseDestroyedSignal signal)
    {
        if (signal.activeBaseCount < 1)
            _bossCountTemp = 0;
    }
}
