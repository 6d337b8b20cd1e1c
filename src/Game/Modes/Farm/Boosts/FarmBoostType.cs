namespace Sproutmere.Farm;

/// <summary>The numbers are stored in saved games.</summary>
public enum FarmBoostType
{
    None = 0,
    Sun = 1,
    Water = 2,
    Spray = 3,
}
