namespace TobHelper;

/// <summary>What sells a product. The numbers are stored in saved games.</summary>
public enum InAppPurchaseProductCategory
{
    None = 0,
    Advertisement = 1,
    GemPackages = 2,
    Bundles = 4,
    WildCards = 5,
    SpeedUpPackages = 6,
    ChainOffers = 7,
    BattlePass = 8,
    FarmTrail = 10,
    ChainOffers2 = 11,
    SkinPacks = 12,
    MiniMidiMaxi = 13,
    NoAds = 14,
    FailOffers = 15,
    OneOrAll = 16,
    HeroCardOffers = 17,
    LuckyRoll = 18,
    PvPPass = 19,
    PinballTrail = 20,
    ChickenOffers = 21,
    RefreshBallOffers = 22,
    FertilizerOffers = 23,
}
