using static TobHelper.LocalizationKey;

namespace Sproutmere;

public abstract record TrailSettings
{
    public bool IsEnabled { get; init; } = true;
    [AtLeast(0)] public int UnlockLevel { get; init; }

    /// <summary>After these days it begins anew. With 0, and no hours, it stays for ever.</summary>
    [AtLeast(0)] public int ResetIntervalDays { get; init; }

    /// <summary>They come on top of the days.</summary>
    [AtLeast(0)] public float ResetIntervalHours { get; init; }

    /// <summary>How long it is gone before that.</summary>
    [AtLeast(0)] public float RefreshCooldownHours { get; init; }

    /// <summary>To be raised when the steps are changed.</summary>
    public int ConfigVersion { get; init; }

    /// <summary>What becomes then of the players who are on their way.</summary>
    public TrailProgressUpdatePolicy ProgressUpdatePolicy { get; init; } = TrailProgressUpdatePolicy.KeepIfInRange;

    /// <summary>A trail shows how far the player has come. The bar of a chain has its own rewards, and is gone without them.</summary>
    public bool ShowProgressBar { get; init; } = true;

    public TrailResources Resources { get; init; } = new();
    public IReadOnlyList<TrailStepSettings> Steps { get; init; } = [];
    public Rewards GrandPrizeRewards { get; init; } = [];

    /// <param name="place">Where it stands in the file, if that holds more.</param>
    internal virtual IEnumerable<ContentFault> FindFaults(string file, string place = "")
    {
        if (IsEnabled && Steps.Count == 0)
            yield return new(file, $"{place}Steps", "There are none, so nobody sees it.");
        foreach (var (i, step) in Steps.Index())
        {
            if (step.rewards.Count == 0)
                yield return new(file, $"{place}Steps[{i}]", "It has no rewards.");
        }
    }
}

public enum TrailProgressUpdatePolicy
{
    ResetOnConfigChange = 0,
    KeepIfInRange = 1,
}

/// <summary>The texts of a trail.</summary>
public sealed record TrailResources
{
    public LocalizationKey stepProgressText { get; init; } = progress_with_number;

    /// <summary>Answers who wants a later step.</summary>
    public LocalizationKey unlockConditionText { get; init; } = not_unlocked_yet;

    public LocalizationKey grandPrizeText { get; init; } = grand_prize;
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
