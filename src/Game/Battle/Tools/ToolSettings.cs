namespace Sproutmere;

/// <summary>When a tool is available, and how often.</summary>
public abstract record ToolSettings
{
    /// <summary>From this player level on it is shown locked.</summary>
    [AtLeast(0)] public int lockedView { get; init; }

    /// <summary>From this player level on it works.</summary>
    [AtLeast(0)] public int unlockLevel { get; init; }

    [AtLeast(0)] public int usesPerLevel { get; init; } = 3;

    /// <summary>The first wave, from 1 on, before which it can be used.</summary>
    [AtLeast(1)] public int showWave { get; init; } = 2;

    internal static IEnumerable<ContentFault> FindFaults()
    {
        HammerSettings.Read();
        ShovelSettings.Read();
        return [];
    }
}

public sealed record HammerSettings : ToolSettings
{
    /// <summary>Levels that a hit removes from a blocker.</summary>
    [AtLeast(1)] public int reduceAmount { get; init; } = 1;

    [AtLeast(0)] public float cameraShakeIntensity { get; init; } = 5;
    [AtLeast(0)] public float cameraShakeDuration { get; init; } = 0.15f; // seconds

    public static HammerSettings Read() => Settings.Read<HammerSettings>("hammer");
}

public sealed record ShovelSettings : ToolSettings
{
    public static ShovelSettings Read() => Settings.Read<ShovelSettings>("shovel");
}
