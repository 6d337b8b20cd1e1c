namespace Core;

/// <summary>All items that the player owns individually: the runes. The numbers are stored in saved games.</summary>
public enum ItemIdentifier
{
    Undefined = 0,

    RuneOxheart = 101,
    RuneSickle = 102,
    RuneWindmill = 103,
    RuneLongfield = 104,
    RuneGiantsbane = 105,
    RuneJackrabbit = 106,
    RuneThresher = 107,
    RuneHarvestMoon = 108,

    RuneLuckyClover = 201,
    RuneBullrush = 202,
    RuneStonewall = 203,
    RuneSundial = 204,
    RuneHoneycomb = 205,
    RuneOakbark = 206,
    RuneRam = 207,
    RuneMallet = 208,
    RuneThunderclap = 209,

    RuneKingseed = 301,
    RuneIronroot = 302,
    RuneBoulder = 303,
    RuneWildhorse = 304,
    RuneWildfire = 305,
    RuneNightshade = 306,
    RuneMolasses = 307,
    RuneFirstFrost = 308,
}
