namespace Core;

/// <summary>The numbers are stored in saved games.</summary>
public enum RuneChestType
{
    Undefined = 0,
    Normal = 1,
    Golden = 2,
}
