namespace Core;

/// <summary>The kinds of rune slots that a hero has. The numbers are stored in saved games.</summary>
public enum RuneCategory
{
    Undefined = 0,
    Power = 1,
    Ability = 2,
    Utility = 3,
}
