namespace Sproutmere.LuckyRoll;

/// <summary>The numbers stand in saved games.</summary>
public enum DiceType
{
    Undefined = 0,
    Default = 1,
    Golden = 2,
}
