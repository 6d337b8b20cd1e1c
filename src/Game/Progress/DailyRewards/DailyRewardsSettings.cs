namespace Sproutmere;

/// <summary>The daily rewards as designers set them.</summary>
public sealed partial record DailyRewardsSettings
{
    /// <summary>The player's level from which on there are daily rewards.</summary>
    public int DailyRewardsActivationLevel { get; init; } = 2;
}

/// <summary>The player is far enough for daily rewards. It comes again with each return to the menu.</summary>
public readonly record struct DailyRewardsActivationSignal;
