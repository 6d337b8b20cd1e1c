namespace Sproutmere;

public sealed record DailyRewardsSettings
{
    /// <summary>The player's level from which on there are daily rewards.</summary>
    [AtLeast(1)] public int DailyRewardsActivationLevel { get; init; } = 2;

    /// <summary>One for each day. After the last one it begins anew.</summary>
    public Rewards Rewards { get; init; } = [];

    public static DailyRewardsSettings Read() => Settings.Read<DailyRewardsSettings>("daily-rewards");

    public static IEnumerable<ContentFault> FindFaults()
    {
        if (Read().Rewards.Count == 0)
            yield return new("data/daily-rewards.json", nameof(Rewards), "There has to be one at least.");
    }
}
