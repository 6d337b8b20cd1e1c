namespace Sproutmere;

/// <summary>The numbers stand in saved games.</summary>
public enum CardType
{
    Undefined = 0,
    Soldier = 1,
    Sprinkler = 2,
}
