namespace Sproutmere;

/// <summary>The rings of a board from its middle outwards. The numbers stand in saved games.</summary>
public enum RingType
{
    Inner = 0,
    Middle = 1,
    Outer = 2,

    /// <summary>Not a ring of plants: names a sprinkler slot where others are named by ring and sector.</summary>
    Sprinkler = 101,
}
