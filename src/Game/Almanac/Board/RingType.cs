namespace Sproutmere;

/// <summary>The rings of a board from its middle outwards. The numbers are stored in saved games.</summary>
public enum RingType
{
    Inner = 0,
    Middle = 1,
    Outer = 2,

    /// <summary>Not a ring of plants, but the slot of the sprinkler.</summary>
    Sprinkler = 101,
}
