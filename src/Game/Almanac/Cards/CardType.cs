namespace Sproutmere;

/// <summary>The numbers are stored in saved games.</summary>
public enum CardType
{
    Undefined = 0,
    Soldier = 1,
    Sprinkler = 2,
}
