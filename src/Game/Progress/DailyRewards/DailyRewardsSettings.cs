namespace Sproutmere;

/// <summary>The settings of the daily rewards.</summary>
public sealed partial record DailyRewardsSettings
{
    /// <summary>The player's level from which on there are daily rewards.</summary>
    public int DailyRewardsActivationLevel { get; init; } = 2;
}

/// <summary>Daily rewards are available. Fired at each return to the menu.</summary>
public readonly record struct DailyRewardsActivationSignal;
