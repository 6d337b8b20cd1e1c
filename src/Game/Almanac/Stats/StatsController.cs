namespace Sproutmere;

/// <summary>The stats of one fighter, farm or sprinkler. Those it doesn't have are 0.</summary>
public sealed class StatsController
{
    /// <summary>All stats except Undefined.</summary>
    public static readonly IReadOnlyList<StatType> AllTypes = [.. Enum.GetValues<StatType>().Where(type => type != StatType.Undefined)];

    private readonly List<Stat> _stats = [];

    /// <param name="enemyDifficultyMultiplier">The game mode's factor for the health and damage of enemies.</param>
    public StatsController(IReadOnlyList<StatValuePair> pairs, float enemyDifficultyMultiplier = 1)
    {
        foreach (var pair in pairs)
            _stats.Add(new(pair.type, pair.value * (IsCombatPowerStat(pair.type) ? enemyDifficultyMultiplier : 1)));
    }

    /// <param name="difficultyFactor">Weakens enemies for players who keep losing. Doesn't apply to shields.</param>
    /// <param name="enemyDifficultyMultiplier">The game mode's factor for the health and damage of enemies.</param>
    public StatsController(StatsContainer container, int level, float difficultyFactor = 1, float enemyDifficultyMultiplier = 1)
    {
        foreach (var pair in container.Get(level))
        {
            var factor = pair.type == StatType.ShieldHealth ? 1 : difficultyFactor;
            _stats.Add(new(pair.type, pair.value * (IsCombatPowerStat(pair.type) ? factor * enemyDifficultyMultiplier : 1)));
        }
    }

    /// <summary>Health, shield and all kinds of damage.</summary>
    public static bool IsCombatPowerStat(StatType type) => type is
        StatType.Health or StatType.Attack or StatType.SpecialAttack or StatType.SpecialBurnDamage or StatType.ShieldHealth;

    public Stat GetStat(StatType type)
    {
        for (var i = 0; i < _stats.Count; i++)
        {
            if (_stats[i].Type == type)
                return _stats[i];
        }

        var stat = new Stat(type, 0);
        _stats.Add(stat);
        return stat;
    }

    public float GetCurrentValue(StatType type) => GetStat(type).CurrentValue;

    /// <summary>The value of a percentage: 0.25 for 25.</summary>
    public float GetDividedCurrentValue(StatType type) => GetCurrentValue(type) / 100;

    /// <inheritdoc cref="Stat.Scale"/>
    public float Scale(StatType type, float value) => GetStat(type).Scale(value);

    public float GetFactor(StatType type) => GetStat(type).CurrentFactor;

    /// <summary>Rolls a chance in percent, of which fractions count too. Even a chance of 0 succeeds once in 101 rolls.</summary>
    public bool Proc(StatType type) => GetCurrentValue(type) + 1 >= GameLoop.Current.Random.Range(0f, 101f);

    public void AddAddition(StatType type, float value) => GetStat(type).AddAddition(value);

    public void AddFactor(StatType type, float value) => GetStat(type).AddFactor(value);

    public void AddPermanentAddition(StatType type, float value) => GetStat(type).AddPermanentAddition(value);

    public void AddPermanentFactor(StatType type, float value) => GetStat(type).AddPermanentFactor(value);

    /// <summary>Removes all bonuses that end with a fighter's life.</summary>
    public void ResetFactors()
    {
        foreach (var stat in _stats)
            stat.Reset();
    }
}
