namespace TobHelper;

/// <summary>How many icons fly to a counter, for what was won.</summary>
public sealed record CoinFlightSettings
{
    /// <summary>Icons for the smallest amount, though never more than were won.</summary>
    [AtLeast(1)]
    public int MinEmissionRate { get; init; } = 5;

    [AtLeast(1)]
    public int MaxEmissionRate { get; init; } = 20;

    /// <summary>The amount from which on most icons fly.</summary>
    [AtLeast(1)]
    public int MinCoinsForMaxRate { get; init; } = 2000;

    /// <summary>The way from the fewest to the most, such as "0 > 0.8 > 1". Without one it is straight.</summary>
    public Course EmissionRateCurve { get; init; }

    public static CoinFlightSettings Read() => Settings.Read<CoinFlightSettings>("coin-flights");

    internal int CountFor(int amount)
    {
        var share = Math.Clamp((float)amount / MinCoinsForMaxRate, 0, 1);
        var icons = float.Lerp(MinEmissionRate, MaxEmissionRate, Math.Clamp(EmissionRateCurve?.At(share) ?? share, 0, 1));
        return Math.Clamp(amount, 1, (int)icons);
    }
}
