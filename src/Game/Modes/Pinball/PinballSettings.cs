namespace Sproutmere.Pinball;

public sealed record PinballSettings
{
    /// <summary>Of balls that come by themselves. Gifts may take the stock above it.</summary>
    [AtLeast(0)] public int MaxBall { get; init; } = 100;

    public static PinballSettings Read() => Settings.Read<PinballSettings>("pinball");
}
