namespace Sproutmere.LuckyDefense;

/// <summary>
/// All levels, from content/data/lucky-defense-levels.json. They are played once in their order. After the last one they come again,
/// in an order that each player's seed decides.
/// </summary>
public sealed record LevelRepository
{
    private const string File = "lucky-defense-levels";

    [AtLeast(1)] public float BaseEnemyHealth { get; init; } = 64;
    [AtLeast(0.1)] public float BaseEnemyMoveSpeed { get; init; } = 1;
    [AtLeast(1)] public float BaseBossHealth { get; init; } = 640;
    [AtLeast(0.1)] public float BaseBossMoveSpeed { get; init; } = 1;

    /// <summary>How much more health enemies have than in the wave before, by the place of the wave.</summary>
    public IReadOnlyList<float> WaveMultipliers { get; init; } = [1];

    /// <inheritdoc cref="WaveMultipliers"/>
    public IReadOnlyList<float> WaveBossMultipliers { get; init; } = [1];

    /// <summary>For all waves but those that pay on the map.</summary>
    public IReadOnlyList<RewardData> WaveRewards { get; init; } = [];

    public IReadOnlyList<LevelData> Levels { get; init; } = [];

    public static LevelRepository Read() => Settings.Read<LevelRepository>(File);

    /// <summary>The strength of enemies in a wave.</summary>
    /// <param name="wave">Counted from 1.</param>
    public EnemyStatValues GetEnemyStats(LevelData level, int wave)
    {
        var stats = new EnemyStatValues(BaseEnemyHealth, BaseEnemyMoveSpeed, BaseBossHealth, BaseBossMoveSpeed).ApplyLevelBalance(level);
        var factors = level.WaveMultipliers.Count > 0 ? level.WaveMultipliers : WaveMultipliers;
        var bossFactors = level.WaveBossMultipliers.Count > 0 ? level.WaveBossMultipliers : WaveBossMultipliers;
        for (var i = 0; i < wave; i++)
            stats = stats.ApplyWaveMultiplier(factors.GetClamped(i), bossFactors.GetClamped(i));
        return stats;
    }

    /// <summary>What the player gets when a wave is over, or when he is back on the map. The last wave pays only there.</summary>
    /// <inheritdoc cref="GetEnemyStats"/>
    public RewardData GetReward(LevelData level, int wave)
    {
        if (level.IsRewardKept(wave))
            return level.KeptRewards.ElementAtOrDefault(wave / level.WaveRewardInterval - 1);

        var keptBefore = level.WaveRewardInterval > 0 ? wave / level.WaveRewardInterval : 0;
        return wave == level.Waves.Count ? default : WaveRewards.ElementAtOrDefault(wave - 1 - keptBefore);
    }

    /// <param name="number">Of the level on the map, from 0.</param>
    /// <param name="seed">The player's own.</param>
    public LevelData GetLevel(int number, int seed) => Levels[GetIndex(Math.Max(0, number), seed)];

    internal int GetIndex(int number, int seed)
    {
        var count = Levels.Count;
        if (count == 0)
            throw new InvalidOperationException("Lucky Defense requires at least one level.");
        if (number < count)
            return number;

        var (index, last) = (Draw(number), number - 1 < count ? number - 1 : Draw(number - 1));
        return index == last ? (index + 1) % count : index;

        int Draw(int level) => SeededDraw.First(unchecked((seed * 397) ^ (level * 7919)), 0, count);
    }

    internal static IEnumerable<ContentFault> FindFaults()
    {
        var (repository, enemies) = (Read(), new EnemyRepository());
        if (repository.Levels.Count == 0)
            yield return new($"data/{File}.json", nameof(Levels), "There must be a level.");
        foreach (var (index, level) in repository.Levels.Index())
        {
            var place = $"{nameof(Levels)}[{index}]";
            if (!Art.Exists($"tower/field-{level.World}"))
                yield return new($"data/{File}.json", $"{place}.{nameof(LevelData.World)}", $"There is no field '{level.World}'.");
            if (level.Waves.Count == 0)
                yield return new($"data/{File}.json", $"{place}.{nameof(LevelData.Waves)}", "It needs waves.");
            foreach (var enemy in level.Waves.SelectMany(wave => wave.SpawnInfos).Select(group => group.Enemy).Append(level.Boss).Distinct())
            {
                if (enemies.GetSettings(enemy) == null)
                    yield return new($"data/{File}.json", place, $"{enemy} is no enemy.");
            }
        }
    }
}
