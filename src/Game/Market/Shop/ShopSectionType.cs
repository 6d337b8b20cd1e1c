namespace Sproutmere;

/// <summary>The sections of the shop to which something leads.</summary>
public enum ShopSectionType
{
    Undefined = -1,
    Bundles = 0,
    ChainOffers = 1,
    DailyOffers = 2,
    Packs = 3,
    WildCards = 4,
    SpeedUps = 5,
    Gems = 6,
    Seeds = 7,
    Tools = 8,
    ChainOffers2 = 9,
    NoAds = 10,
    Artifacts = 11,
    SkipIts = 12,
    RuneChests = 13,
}
