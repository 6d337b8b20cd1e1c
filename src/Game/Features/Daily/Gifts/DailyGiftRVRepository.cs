namespace Sproutmere;

public sealed record DailyGiftRVRepository
{
    /// <summary>The player's level from which on there are gifts.</summary>
    [AtLeast(1)] public int ActivateLevel { get; init; } = 4;

    /// <summary>From a free gift to the next.</summary>
    [Between(1, 23)] public float FreeRefreshIntervalHours { get; init; } = 4;

    /// <summary>After that, all gifts are there again.</summary>
    [Between(1, 23)] public float DailyRefreshIntervalHours { get; init; } = 12;

    /// <summary>For players of different levels.</summary>
    public IReadOnlyList<ChainRewards> Rewards { get; init; } = [];

    public static DailyGiftRVRepository Read() => Settings.Read<DailyGiftRVRepository>("daily-gifts");

    public static IEnumerable<ContentFault> FindFaults()
    {
        const string file = "data/daily-gifts.json";
        var repository = Read();
        if (repository.Rewards.All(chain => chain.startLevel > repository.ActivateLevel))
            yield return new(file, nameof(Rewards), "There are none for the first players.");
        const int count = DailyGiftsManager.REWARD_COUNT;
        foreach (var chain in repository.Rewards.Where(chain => chain.rewards.Count != count))
            yield return new(file, $"{nameof(Rewards)} from {chain.startLevel}", $"It needs {count} gifts for ads.");
    }

    public ChainRewards GetRewards(int level) => Rewards.Where(chain => chain.startLevel <= level).MaxBy(chain => chain.startLevel);
}

public sealed record ChainRewards
{
    /// <summary>The player's level.</summary>
    [AtLeast(1)] public int startLevel { get; init; } = 1;

    public RewardData freeReward { get; init; }

    /// <summary>For an ad each, one after another.</summary>
    public Rewards rewards { get; init; } = [];
}
