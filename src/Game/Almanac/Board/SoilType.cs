namespace Sproutmere;

public enum SoilType
{
    Standard = 0,
    Water = 1,
    Dry = 2,

    /// <summary>Raises the first plant put on it.</summary>
    Upgrade = 3,
}
