namespace TobHelper;

/// <summary>What players can watch an ad for. These names appear in the publisher's reports.</summary>
public static class RewardedAdUnits
{
    public const string PERK_REROLL = "PerkReroll";
    public const string PERK_CLAIM_ALL = "PerkClaimAll";
    public const string GAME_SPEED = "GameSpeed";
    public const string DAILY_REWARD_DOUBLE = "DailyRewardDouble";
    public const string DAILY_OFFER_REFRESH = "DailyOfferRefresh";
    public const string TREASURE_HARVEST = "TreasureHarvest";
    public const string REVIVE = "Revive";
    public const string REROLL_COIN = "RerollCoin";
    public const string BONUS_PACK = "BonusPack";
    public const string STORE_SELECTION_ITEM = "StoreSelectionItem";
    public const string SAGA_ITEM = "SagaItem";
    public const string DAILY_GIFT = "DailyGift";
    public const string DAILY_OFFER = "DailyOffer";
    public const string ENERGY_MAIN = "EnergyMain";
    public const string ENERGY_GAMEMODE = "EnergyGameMode";
    public const string SEED_SHOWDOWN_DRAFT_REROLL = "RereDiridovoDraftReroll";
    public const string SEED_SHOWDOWN_COIN = "RereDiridovoCoin";
    public const string SEED_SHOWDOWN_WIN_2X = "RereDiridovoWin2x";
    public const string SEED_SHOWDOWN_FAIL_2X = "RereDiridovoFail2x";
    public const string SPRINKLER_SCRAMBLE_WIN_2X = "SprinklerScrambleWin2x";
    public const string SPRINKLER_SCRAMBLE_FAIL_2X = "SprinklerScrambleFail2x";
    public const string ARTIFACT_FREE_PULL = "ArtifactFreePull";
    public const string HAMMER = "Hammer";
    public const string SHOVEL = "Shovel";
    public const string SEED_MAIN = "SeedlingMain";
    public const string SUN_MAIN = "SunMain";
    public const string WATER_MAIN = "WaterMain";
    public const string SPRAY_MAIN = "SprayMain";
    public const string FARM_BOOST_SUN = "farm_boost_sun";
    public const string FARM_BOOST_WATER = "farm_boost_water";
    public const string FARM_BOOST_SPRAY = "farm_boost_spray";
}
