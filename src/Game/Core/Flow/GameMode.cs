namespace TobHelper;

// A new mode adds its names here: its own, its scene's, its feature's, and where its rewards come from.

/// <summary>What is being played. Every level start sets exactly one.</summary>
[Flags]
public enum GameMode
{
    None = 0,

    /// <summary>The campaign.</summary>
    Default = 1,
    PvP = 2,
    Endless = 4,
    SprinklerScramble = 8,
    ZenGarden = 16,
    LuckyRoll = 32,
    Pinball = 64,
    LuckyDefense = 128,
    All = -1,
}

public enum Scenes
{
    PelicoSplash = 0,
    Splash = 1,
    LoadingScene = 2,
    MainMenu = 3,
    GameScene = 4,
    PvPScene = 5,
    EndlessGameScene = 6,
    SprinklerScrambleScene = 7,
    LuckyRollScene = 8,
    LuckyDefenseMainMenuScene = 9,
    LuckyDefenseScene = 10,
    PinballScene = 11,
    PinballConveyorScene = 12,
}

/// <summary>The features that open as the player advances. The numbers are stored in saved games.</summary>
public enum GameFeature
{
    None = 0,
    PvP = 1,
    Endless = 2,
    SprinklerScramble = 3,
    Farm = 4,
    Artifacts = 5,
    LuckyRoll = 6,
    Runes = 7,
    Pinball = 8,
    LuckyDefense = 9,
}

/// <summary>Where the player's possessions come from. The numbers stand in the reports of the game.</summary>
public enum ResourceFrom
{
    Undefined = -1,
    Other = 0,
    Progression = 1,
    RewardedVideoAd = 2,
    InterstitialAd = 3,
    InAppPurchase = 4,
    Shop = 5,
    NoAds = 7,
    AccountLevelUp = 101,
    DailyMissions = 102,
    WeeklyMissions = 103,
    DailyRewards = 104,
    Gacha = 105,
    Bundles = 106,
    MoneyPackages = 107,
    SkipItsPackages = 108,
    Blocker = 109,
    Perk = 110,
    BattlePass = 111,
    FarmTrail = 112,
    PinballTrail = 113,
    PvP = 201,
    PvPLeaderboard = 202,
    PvPDailyWin = 203,
    EnergyPopup = 204,
    PvPPass = 205,
    ChainOffer = 301,
    MiniMidiMaxi = 302,
    ChainOffer2 = 303,
    DailyGift = 304,
    FailOffer = 305,
    ChainOfferRewardBar = 306,
    ChainOffer2RewardBar = 307,
    OneOrAll = 308,
    HeroCardOffers = 309,
    Saga = 350,
    RereDiridovo = 401,
    SprinklerScramble = 402,
    ArtifactPullPopup = 403,
    Zengarden = 501,
    LuckyRoll = 502,
    Pinball = 503,
    lucky_defense = 504,
    Conversion = 601,
    RuneChest = 701,
    RuneMerge = 702,
    garden = 801,
}
