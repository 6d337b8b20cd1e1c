namespace Sproutmere;

/// <summary>Speed-up time that costs nothing, from content/data/game-speed.json if there is one. The shop sells more.</summary>
public sealed record GameSpeedSettings
{
    /// <summary>Once.</summary>
    [AtLeast(1)] public int FreeMinutes { get; init; } = 30;

    /// <summary>For an ad, once a day.</summary>
    [AtLeast(1)] public int AdMinutes { get; init; } = 30;

    public static GameSpeedSettings Read() => Settings.Read<GameSpeedSettings>("game-speed");
}
