namespace Sproutmere;

/// <summary>Everything about a level except its field: the waves with their enemies, offers and rewards.</summary>
public sealed record StageSettings
{
    public DifficultyType difficulty { get; init; }
    public DynamicDifficultySettings dynamicDifficultySettings { get; init; } = new();
    public RerollSettings rerollSettings { get; init; } = new();
    public StageConfigs configs { get; init; } = new();

    /// <summary>Coins at the start.</summary>
    public int startMoney { get; init; }

    /// <summary>The seed packs of the level, the first one first.</summary>
    public IReadOnlyList<WavePackRewardData> packRewards { get; init; } = [];

    /// <summary>How much stronger ordinary enemies are, wave by wave.</summary>
    public IReadOnlyList<EnemyStatFactors> waveStatFactors { get; init; } = [];

    /// <summary>How much stronger bosses are, by the number of bosses in earlier waves.</summary>
    public IReadOnlyList<EnemyStatFactors> bossesStatFactors { get; init; } = [];

    public IReadOnlyList<WaveData> waves { get; init; } = [];

    public float Health => configs.baseHealth;
    public int EnemyLevel => configs.enemyLevel;

    public EnemyStatFactors GetWaveStatFactors(int waveIndex) => waveStatFactors.ElementAtOrDefault(waveIndex);

    public EnemyStatFactors GetBossStatFactors(int earlierBosses) => bossesStatFactors.ElementAtOrDefault(earlierBosses);

    public int CountBossesBefore(int waveIndex) => waves.Take(waveIndex).Sum(wave => wave.Bosses.Count());

    public (int Gold, int Token, int Tool) GetTotalRewards() =>
        (waves.Sum(wave => wave.rewardGold), waves.Sum(wave => wave.rewardToken), waves.Sum(wave => wave.rewardTool));
}

public sealed record WaveData
{
    /// <summary>The groups in which the enemies come.</summary>
    public IReadOnlyList<SpawnData> spawns { get; init; } = [];

    /// <summary>What the player can choose from before the wave. Each reroll shows the next offer, in turn.</summary>
    public IReadOnlyList<PlaceableGroup> placeableGroups { get; init; } = [];

    /// <summary>Coins for the cleared wave.</summary>
    public int rewardGold { get; init; }

    // For a battle that ends in this wave, won or lost; for a beginner
    public int rewardToken { get; init; }
    public int rewardTool { get; init; }

    public IEnumerable<EnemySettings> Bosses => spawns.SelectMany(spawn => spawn.enemies).Where(enemy => enemy.IsBoss());

    public bool HasBoss() => spawns.Any(spawn => spawn.HasBoss());
}

/// <param name="spawnDelay">Seconds until the next group comes. The first group also waits that long before it comes.</param>
public sealed record SpawnData(IReadOnlyList<EnemySettings> enemies, float spawnDelay)
{
    public bool HasBoss() => enemies.Any(enemy => enemy.IsBoss());
}

/// <summary>An offer.</summary>
public sealed record PlaceableGroup(IReadOnlyList<StoreItemData> datas);

/// <summary>One item of an offer: a specific one, or any of a deck.</summary>
public sealed record StoreItemData
{
    public bool isDeckItem { get; init; }
    public DeckType deckType { get; init; }
    public PlaceableSettings setting { get; init; }
}

/// <param name="level">The number of the wave that must be cleared, from 0.</param>
/// <param name="reward">The pack. The last one of a level also holds the first cards of the heroes who join the farm there.</param>
public sealed record WavePackRewardData(int level, RewardData reward);

public readonly record struct EnemyStatFactors(float health, float attack)
{
    /// <summary>"2.7:3.35".</summary>
    public static EnemyStatFactors Parse(string text)
    {
        var (health, attack) = text.SplitIn(':');
        return new(ShortForm.Amount(health), ShortForm.Amount(attack));
    }

    public override string ToString() => FormattableString.Invariant($"{health}:{attack}");
}

public enum DifficultyType
{
    Undefined = 0,
    Easy = 1,
    Medium = 2,
    Hard = 3,
    VeryHard = 4,
}
