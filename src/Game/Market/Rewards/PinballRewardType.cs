namespace Sproutmere.Pinball;

/// <summary>The numbers are stored in saved games.</summary>
public enum PinballRewardType
{
    Undefined = 0,
    Wheat = 1,
    Egg = 2,
    Ball = 3,
    Tool = 4,
    Seed = 5,
    Sickle = 6,
}
