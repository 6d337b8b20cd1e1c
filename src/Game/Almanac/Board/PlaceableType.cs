namespace Sproutmere;

/// <summary>What can stand on a board, and what a slot takes. The numbers are stored in saved games.</summary>
public enum PlaceableType
{
    Undefined = 0,
    Plant = 1,
    Sprinkler = 2,
}
