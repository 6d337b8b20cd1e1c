namespace Sproutmere.LuckyDefense;

/// <summary>The heroes of this mode. They fight by numbers of their own, and have four ranks.</summary>
public sealed record HeroRepository
{
    public const int MaxRank = 4;

    [AtLeast(0)] public float AttackMultiplier { get; init; } = 1;
    [AtLeast(0.1)] public float AttackSpeedMultiplier { get; init; } = 1;

    /// <summary>How much more damage a rank does than the first.</summary>
    public IReadOnlyList<float> RankAttack { get; init; } = [1, 3.8f, 14, 52];

    /// <summary>What each level of the hero's card adds.</summary>
    [AtLeast(1)] public float AttackPerLevel { get; init; } = 1.05f;

    /// <summary>Who takes part.</summary>
    public IReadOnlyDictionary<SoldierType, TowerHeroData> Heroes { get; init; } = new Dictionary<SoldierType, TowerHeroData>();

    /// <summary>A hero as he fights here. All else, such as his look and his shots, is that of the other battles.</summary>
    public SoldierSettings GetSettings(SoldierSettings hero, int rank, int maxLevel)
    {
        var numbers = Heroes[hero.type];
        return hero with
        {
            rank = rank,
            stats = StatGrowth.Grow(
                new Dictionary<StatType, float>
                {
                    [StatType.Attack] = numbers.Attack * RankAttack[rank - 1],
                    [StatType.AttackSpeed] = numbers.Interval,
                    [StatType.Range] = numbers.Range,
                },
                maxLevel,
                (stat, level) => stat == StatType.Attack ? MathF.Pow(AttackPerLevel, level) : 1),
        };
    }
}

/// <param name="Attack">Damage of a blow at rank 1 and level 1.</param>
/// <param name="Interval">Seconds between two blows.</param>
/// <param name="Range">Strides, as <see cref="TowerGround.Stride"/>.</param>
public readonly record struct TowerHeroData(float Attack, float Interval, float Range);
