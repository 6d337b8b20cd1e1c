namespace Sproutmere.LuckyRoll;

/// <summary>The numbers are stored in saved games.</summary>
public enum DiceType
{
    Undefined = 0,
    Default = 1,
    Golden = 2,
}
