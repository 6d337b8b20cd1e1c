namespace Core;

/// <summary>The places a hero's rune can take. The numbers stand in saved games.</summary>
public enum RuneCategory
{
    Undefined = 0,
    Power = 1,
    Ability = 2,
    Utility = 3,
}
