namespace Sproutmere;

public abstract record TrailSettings
{
    public bool IsEnabled { get; init; } = true;
    [AtLeast(0)] public int UnlockLevel { get; init; }

    /// <summary>After these days it begins anew. With 0 it stays for ever.</summary>
    [AtLeast(0)] public int ResetIntervalDays { get; init; }

    /// <summary>How long it is gone before that.</summary>
    [AtLeast(0)] public float RefreshCooldownHours { get; init; }

    /// <summary>To be raised when the steps are changed.</summary>
    public int ConfigVersion { get; init; }

    /// <summary>What becomes then of the players who are on their way.</summary>
    public TrailProgressUpdatePolicy ProgressUpdatePolicy { get; init; } = TrailProgressUpdatePolicy.KeepIfInRange;

    public IReadOnlyList<TrailStepSettings> Steps { get; init; } = [];
    public Rewards GrandPrizeRewards { get; init; } = [];

    internal IEnumerable<ContentFault> FindFaults(string file) =>
        from step in Steps.Index()
        where step.Item.rewards.Count == 0
        select new ContentFault(file, $"Steps[{step.Index}]", "It has no rewards.");
}

public enum TrailProgressUpdatePolicy
{
    ResetOnConfigChange = 0,
    KeepIfInRange = 1,
}

public sealed record TrailStepSettings
{
    /// <summary>None for a gift.</summary>
    public InAppPurchaseProductType product { get; init; }

    public Rewards rewards { get; init; } = [];

    /// <summary>How far it fills the bar of a chain.</summary>
    [AtLeast(0)] public int rewardBarPoints { get; init; } = 1;

    public bool IsFree => product == InAppPurchaseProductType.None;
}
