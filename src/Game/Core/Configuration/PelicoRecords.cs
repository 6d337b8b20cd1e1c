using Newtonsoft.Json;

namespace Pelico.Configuration;

// What several sections of the configuration are made of. The enumerations have the same numbers as the game's own.

public record struct PelicoCurrency([property: JsonRequired] PelicoCurrencyType type, [property: AtLeast(0)] float amount = 0);

public sealed record PelicoCurrencyCardCostPair
{
    public int level { get; set; }
    [JsonRequired] public PelicoCurrency currencyCost { get; set; }
    [AtLeast(0)] public int cardCost { get; set; } = 5;
}

public sealed record PelicoUpgradeCosts
{
    public PelicoRarity pelicoRarity { get; set; }
    public List<PelicoCurrencyCardCostPair> upgradeCosts { get; set; }
}

public sealed record PelicoReward
{
    public PelicoRewardType type { get; set; }
    public int amount { get; set; }

    /// <summary>What exactly it is: a currency, the id of a pack, or parts such as "RuneSickle:Epic:Tier2".</summary>
    public string value { get; set; }
}

/// <summary>What it leaves out stays as the game has it.</summary>
public sealed record PelicoPvPConfig
{
    [AtLeast(0)] public int? unlockLevel { get; set; }
    [AtLeast(1)] public int? energyCost { get; set; }
    public float? difficultyMultiplier { get; set; }
    public List<PelicoPvPLeague> leagues { get; set; }
    public List<PelicoReward> dailyWin { get; set; }
}

public sealed record PelicoPvPLeague
{
    public PelicoPvPLeagueType league { get; set; }
    public int pointsAtWin { get; set; }
    public int pointsAtLose { get; set; }
    public int promotionThreshold { get; set; }
    public PelicoReward winReward { get; set; }
    public List<PelicoPvPLeagueReward> leagueRewards { get; set; }
    public PelicoReward promotionReward { get; set; }
}

public sealed record PelicoPvPLeagueReward
{
    /// <summary>Points in the league.</summary>
    public int threshold { get; set; }
    public PelicoReward reward { get; set; }
}

/// <inheritdoc cref="PelicoPvPConfig"/>
public sealed record PelicoEventModeConfig
{
    [AtLeast(0)] public int? unlockLevel { get; set; }
    [AtLeast(1)] public int? energyCost { get; set; }
    public float? difficultyMultiplier { get; set; }
    public float? firstWinRewardMultiplier { get; set; }
    public float? blitzRewardMultiplier { get; set; }
    public int? blitzCap { get; set; }
}

public enum PelicoCurrencyType
{
    Undefined = 0,
    Coin = 1,
    SkipIts = 3,
    SeedToken = 4,
    Tool = 5,
    Gem = 6,
    ArtifactKey = 7,
    BoardToken = 8,
    RuneKey = 9,
}

public enum PelicoRarity
{
    Undefined = 0,
    Common = 1,
    Rare = 2,
    Epic = 3,
    Uncommon = 4,
    Legendary = 5,
    Mythical = 6,
    Fake1 = 999,
    Fake2 = 1000,
}

public enum PelicoRewardType
{
    Undefined = 0,
    NoAds = 1,
    Currency = 2,
    InfiniteSkipIts = 3,
    Chest = 101,
    CardPack = 102,
    Cards = 103,
    UniversalCards = 104,
    SpeedUp = 105,
    Energy = 106,
    SkinVariant = 107,
    Artifact = 108,
    Dice = 109,
    Rune = 110,
    RunePack = 111,
    RuneChest = 112,
}

public enum PelicoPvPLeagueType
{
    Undefined = 0,
    Bronze = 1,
    Silver = 2,
    Gold = 3,
    Diamond = 4,
}
