namespace Sproutmere;

/// <summary>The heroes of both players. A few of each kind are created as soon as its plant stands, so that the fight isn't held up.</summary>
public sealed class PvPSoldierPool : ISoldierPool
{
    private const int CopiesPerKind = 5;

    private static readonly StatType[] Strengthened = [StatType.SpecialAttack, StatType.Attack, StatType.Health];

    private readonly Dictionary<(SoldierSettings Hero, bool IsOpponents), Pool<SoldierController>> _pools = [];
    private readonly SignalBus _signalBus;
    private readonly BattleField _field;
    private readonly HeroSkinsManager _heroSkinsManager;
    private readonly PvPOpponent _opponent;

    public PvPSoldierPool(SignalBus signalBus, BattleField field, HeroSkinsManager heroSkinsManager, PvPOpponent opponent)
    {
        _signalBus = signalBus;
        _field = field;
        _heroSkinsManager = heroSkinsManager;
        _opponent = opponent;
        signalBus.Subscribe<PlantPlacedSignal>(signal => GetPool(signal.plant.Settings.soldierSettings, signal.plant.IsPvPEnemy()));
    }

    public PlayerController GetPlayer(SoldierSettings settings, int level, BaseController baseController)
    {
        var hero = (PlayerController)GetPool(settings, baseController.IsPvPEnemy()).Pop();
        hero.Object.Active = true;
        hero.BaseController = baseController; // which also begins its stats afresh
        hero.UpdateLevel(level);
        if (hero.IsPvPEnemy)
        {
            foreach (var stat in Strengthened)
                hero.AddFactorToStat(stat, _opponent.MoveSet.OpponentStatAddFactor);
        }

        _signalBus.Fire(new PlayerSoldierSpawnedSignal(settings, hero));
        hero.HealthTarget.SetHealth(hero.Stats.GetCurrentValue(StatType.Health));
        return hero;
    }

    public void AddToPlayerPoolExternal(SoldierSettings settings) => GetPool(settings, isOpponents: false);

    public void RemoveUnusedPlayerPools(IReadOnlySet<SoldierSettings> activeSettings)
    {
        foreach (var key in _pools.Keys.Where(key => !key.IsOpponents && !activeSettings.Contains(key.Hero)).ToArray())
        {
            _pools[key].Clear();
            _pools.Remove(key);
        }
    }

    // Nobody else fights in a match.

    public EnemyController GetEnemy(SoldierSettings settings) => null;

    public void CreateEnemyPool() { }

    public void AddToEnemyPoolExternal(SoldierSettings settings) { }

    public void SpawnCustomEnemy(SoldierSettings settings, Vector2 position) { }

    private Pool<SoldierController> GetPool(SoldierSettings hero, bool isOpponents)
    {
        if (!_pools.TryGetValue((hero, isOpponents), out var pool))
        {
            var variant = isOpponents ? 0 : _heroSkinsManager.GetVariantIndex(hero.type);
            var figure = _heroSkinsManager.GetInfo(hero.type, variant).GetPath(hero.rank);
            _pools[(hero, isOpponents)] = pool = new(
                () => SpecialAttacks.Template(hero, figure), _field.Object, CopiesPerKind, soldier => soldier.SetData(hero));
        }

        return pool;
    }
}
