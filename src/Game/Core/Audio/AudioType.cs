namespace TobHelper;

/// <summary>Everything the game can play. The names are the keys in content/sound.</summary>
public enum AudioType
{
    // Interface
    Undefined = 0,
    ButtonClick = 1,
    ButtonError = 2,

    // Heroes
    CharacterSelect = 50,
    CharacterUnlock = 51,
    CharacterUpgrade = 52,
    CharacterDeckPlacement = 53,

    // The field
    Death = 101,
    BaseEliminate = 102,
    IncomingBossWarning = 103,
    Heal = 104,
    Hammer = 105,
    Shovel_Dig = 106,
    Shovel_Plant = 107,

    // Placing and sprinklers
    Placement = 201,
    AddSprinkler = 202,
    DefaultSprinklerHit = 203,
    VineSprinklerPoison = 205,
    VineSprinklerHit = 206,
    DivineSprinklerBuff = 210,
    DivineSprinklerHit = 211,
    ClockworkSprinklerRepair = 215,
    ClockworkSprinklerHit = 216,
    PunchSprinklerFire = 220,
    PunchSprinklerHit = 221,

    // A battle from its start to its end
    Spawn = 301,
    CoinCollect = 302,
    LevelEnd = 303,
    LevelFail = 304,
    BlockerUnlock = 305,
    BlockerCrack = 306,

    // Menus and cards
    SuperMergeOpen = 401,
    SuperMergeClose = 402,
    MenuElementAppearance = 403,
    ContinueButtonClick = 404,
    NoButtonClick = 405,
    MainMenuFightButtonClick = 406,
    InfoCardOpen = 407,
    LevelUpOpen = 430,
    CardFlipStart = 450,
    CardFlipEnd = 451,
    RewardAllRevealed = 452,
    RewardPopOut = 453,
    CardPackTap = 454,
    CardPackRipping = 455,
    CardPackIdleLoop = 456,
    CardWhiteOut = 457,
    CardSpin = 458,
    CardReveal = 459,

    // Fighters
    MechaSoldierSpecialAttack = 501,
    MechaSoldierLeftStep = 502,
    MechaSoldierRightStep = 503,
    TractorEngineLoop = 510,
    TruckEngineLoop = 520,
    DynamiteExplosion = 701,
    ArrowHit = 702,

    // Special attacks
    Slam = 710,
    Throw = 711,
    Charge = 712,
    Flames = 713,
    Lightning = 714,
    Wind = 715,
    Poison = 716,
    Laser = 717,
    ShellOpen = 718,

    // Music and nature
    Music = 1001,
    Ambiance = 1002,
    WaterLoop = 1010,
    WaterMechanismLoop = 1011,
    PvPTabMusic = 1050,
    PvPAmbiance = 1051,
    PvPWaterLoop = 1052,

    // Farm League
    PvPStartFight = 2001,
    PvPAddElo = 2002,
    PvPOpponentFound = 2003,
    PvPSearching = 2004,
    PvPLeaguePromote = 2005,
    PvPFightIntro = 2010,
    PvPDeckSwosh = 2011,
    PvPDraftStageWaiting = 2020,
    PvPBattleStart = 2021,
    PvPLoseLife = 2022,
    PvPLoseRound = 2023,
    PvPWinRound = 2024,
    PvPMatchVictory = 2030,
    PvPMatchLose = 2031,

    // Quiet Garden
    GardenAmbiance = 3001,
    PlantEvolution = 3002,
    GainSunshine = 3003,
    Watering = 3004,
    WaterNeed = 3005,
    PotPlanted = 3006,
    BonusGain = 3007,
    PlantGrowth = 3008,
    ResourceCollect = 3009,
    Reward = 3010,
    SeedPlanting = 3011,
    TimeProgress = 3012,
    TouchFieldGarden = 3013,
    Spray = 3014,

    // Opening packs
    CardProjectile = 4001,
    CardOpeningFx = 4002,
    FinalConfetti = 4003,
    AfterFinalConfetti = 4004,

    // Lucky Roll
    DiceButton = 5001,
    GoldenDiceSelection = 5002,
    JumpOnThePath = 5003,
    LuckyRollBGMusic = 5004,
    StopOnThePath = 5005,

    // Lucky Defense
    BattleBoss = 6001,
    BattleLoss = 6002,
    BattleWin = 6003,
    EnemyDeath = 6004,
    PlayerJump = 6005,
    MeleeHit = 6006,
    MenuMusic = 6007,
    SoldierMerge = 6008,
    GameplayMusic = 6009,
    RangeHit = 6010,
    Roulette = 6011,
    Sell = 6012,
    Summon = 6013,
    UIClick = 6014,
    UpgradeButton = 6015,
    LuckyDefenseWarning = 6016,

    // Barn Pinball
    PinballSpawn = 7001,
    PinballBumperHit = 7002,
    PinballFire = 7003,
    PinballScore = 7004,
    PinballEggCollect = 7005,
    PinballHoleEnter = 7006,
    PinballCardShow = 7007,
    PinballCardOpen = 7008,

    // Farm
    FarmSpray = 8001,
    FarmSun = 8002,
    FarmWater = 8003,
    FarmFeed = 8004,
    FarmFertilizer = 8005,
    FarmHarvest = 8006,
    FarmAmbiance = 8007,
    FarmPlantLevelUp = 8008,
    FarmPlantGrowth = 8009,
    FarmFertilizerButton = 8010,
    AfkReward = 8011,
}
