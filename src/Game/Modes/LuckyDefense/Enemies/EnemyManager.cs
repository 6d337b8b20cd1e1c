namespace Sproutmere.LuckyDefense;

/// <summary>All enemies on the road, and what their fall brings.</summary>
public sealed class EnemyManager(
    LevelManager level, TowerGround ground, EnemyRepository repository, CurrencyManager currencies, BattleField field)
{
    private readonly Dictionary<SoldierType, Pool<Enemy>> _pools = [];
    private readonly List<Enemy> _enemies = [];

    /// <summary>Those who are alive, in the order in which they came.</summary>
    public IReadOnlyList<Enemy> Enemies => _enemies;

    public Observable<int> CurrentEnemyCount { get; } = new();

    public void Spawn(SoldierType type, EnemyStatValues stats)
    {
        if (!_pools.TryGetValue(type, out var pool))
            _pools[type] = pool = CreatePool(type);

        var enemy = pool.Pop();
        enemy.Initialize(ground, stats);
        _enemies.Add(enemy);
        CurrentEnemyCount.Value = _enemies.Count;
    }

    internal void NotifyEnemyDefeated(Enemy enemy)
    {
        if (!_enemies.Remove(enemy))
            return;

        if (enemy.IsBoss)
            Pay(CurrencyType.DefenseDiamond, level.Data.BossEnemyPerDiamondGain, "LuckyDefense_Diamond", "Enemy_Boss");
        else
            PayCoins("Enemy_Default");
        CurrentEnemyCount.Value = _enemies.Count;
    }

    internal void NotifyBossDropped() => PayCoins("Enemy_Boss");

    private void PayCoins(string reference) => Pay(CurrencyType.DefenseCoin, level.Data.DefaultEnemyPerCoinGain, "LuckyDefense_Coin", reference);

    private void Pay(CurrencyType currency, int amount, string source, string reference) =>
        currencies.AddForLevel(currency, amount, ResourceInfo.Source(ResourceFrom.lucky_defense, source, reference), isSaving: false);

    // The boss of a level needn't be one elsewhere.
    private Pool<Enemy> CreatePool(SoldierType type)
    {
        var settings = repository.GetSettings(type) with { enemyMainRole = type == level.Data.Boss ? EnemyMainRole.Boss : EnemyMainRole.Other };
        return new(() => Enemy.Template(settings), field.Object, amount: 1);
    }
}
