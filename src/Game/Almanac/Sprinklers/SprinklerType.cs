namespace Sproutmere;

/// <summary>The numbers are stored in saved games.</summary>
public enum SprinklerType
{
    Undefined = 0,
    Basic = 1,
    Fast = 2,
    Bladed = 3,
    Wine = 4,
    Punch = 5,
    Clockwork = 6,
    Divine = 7,
    Electric = 8,
}
