namespace Sproutmere.Garden;

/// <summary>The numbers of the garden.</summary>
public sealed record GardenSettings
{
    public VaseRepository Vases { get; init; } = new();
    public PlantRepository Plants { get; init; } = new();
    public SeedSettings Seeds { get; init; } = new();
    public NeedSettings Care { get; init; } = new();

    public static GardenSettings Read() => Settings.Read<GardenSettings>("garden");

    public static IEnumerable<ContentFault> FindFaults()
    {
        const string file = "data/garden.json";
        var settings = Read();
        var looks = PlantLooks.Read();
        return
        [
            .. from vase in Enum.GetValues<VaseIndex>()
               where vase != VaseIndex.Undefined && settings.Vases.GetVaseData(vase) == null
               select new ContentFault(file, "Vases", $"The {vase} vase is missing."),
            .. from vase in settings.Vases.Rows.CountBy(row => row.vaseIndex)
               where vase.Value > 1
               select new ContentFault(file, $"Vases, {vase.Key}", "It stands there twice."),
            .. from vase in settings.Vases.Rows
               where settings.Plants.GetData(vase.rarity) == null
               select new ContentFault(file, "Plants", $"Nothing grows in the {vase.vaseIndex} vase: there is no row for {vase.rarity}."),
            .. from vase in settings.Vases.Rows
               where vase.rarity == Rarity.Mythical != vase.requiredGemAmount > 0
               select new ContentFault(file, $"Vases, {vase.vaseIndex}", "The mythical vase costs gems, the others don't."),
            .. from hero in GameTables.OfTheGame.Soldiers.Infos
               where looks.Get(hero.type) == null
               select new ContentFault("art/board/grow.json", "plants", $"{hero.type} can't grow in the garden without a row."),
        ];
    }
}

public sealed record VaseRepository
{
    public IReadOnlyList<VaseData> Rows { get; init; } = [];

    /// <summary>Each vase once: its first row counts.</summary>
    public IEnumerable<VaseData> All => Rows.DistinctBy(row => row.vaseIndex);

    /// <summary>Null if there is no such vase.</summary>
    public VaseData GetVaseData(VaseIndex vaseIndex) => Rows.FirstOrDefault(row => row.vaseIndex == vaseIndex);
}

public sealed record VaseData
{
    public VaseIndex vaseIndex { get; init; }

    /// <summary>Of the heroes that grow in it.</summary>
    public Rarity rarity { get; init; }

    /// <summary>The player's level.</summary>
    [AtLeast(0)] public int requiredLevel { get; init; }

    /// <summary>A vase that costs gems opens only when they are paid.</summary>
    [AtLeast(0)] public int requiredGemAmount { get; init; }

    public bool CostsGems => rarity == Rarity.Mythical && requiredGemAmount > 0;
}

public sealed record PlantRepository
{
    // Cards for a plant that was cared for never, once, more often
    [AtLeast(0)] public float NormalCareCardBonusMultiplier { get; init; } = 1;
    [AtLeast(0)] public float GoodCareCardBonusMultiplier { get; init; } = 1.2f;
    [AtLeast(0)] public float PerfectCareCardBonusMultiplier { get; init; } = 1.3f;

    // Heroes outside the deck come in this share of all cases, because they lack cards most
    [AtLeast(0)] public int UnlockedOffDeckPoolWeight { get; init; } = 70;
    [AtLeast(0)] public int UnlockedOnDeckPoolWeight { get; init; } = 30;

    public IReadOnlyList<PlantRepositoryData> Rows { get; init; } = [];

    /// <summary>Null if nothing of this rarity grows.</summary>
    public PlantRepositoryData GetData(Rarity rarity) => Rows.FirstOrDefault(row => row.rarity == rarity);

    public float GetCareBonusMultiplier(int appliedCareCount) => appliedCareCount switch
    {
        < 1 => NormalCareCardBonusMultiplier,
        1 => GoodCareCardBonusMultiplier,
        _ => PerfectCareCardBonusMultiplier,
    };
}

/// <summary>What growing a hero of a rarity costs and gives.</summary>
public sealed record PlantRepositoryData
{
    public Rarity rarity { get; init; }
    [AtLeast(0)] public int seedCost { get; init; } = 1;
    [AtLeast(1)] public int growthDurationHours { get; init; } = 4;

    /// <summary>Without any care.</summary>
    [AtLeast(1)] public int gainCardAmount { get; init; } = 1;

    /// <summary>For a plant that was freed of its bugs.</summary>
    [AtLeast(0)] public int happyBonusSeedTokenAmount { get; init; } = 1;
}

public sealed record SeedSettings
{
    [AtLeast(1)] public int RegenerationMinutes { get; init; } = 30;
    [AtLeast(1)] public int RegeneratedSeedCount { get; init; } = 1;
    [AtLeast(1)] public int TotalCapacity { get; init; } = 10; // no more grow back; those from the popup go beyond

    [AtLeast(0)] public int PopupGemCost { get; init; } = 20; // of the first purchase of a day
    [AtLeast(1)] public int PopupAdSeedGainAmount { get; init; } = 5;
    [AtLeast(1)] public int PopupPurchaseSeedGainAmount { get; init; } = 20;
    [AtLeast(0)] public int PopupMaxPurchaseAmount { get; init; } = 10; // a day
    [AtLeast(0)] public int PopupMaxAdClaimAmount { get; init; } = 5; // a day
}

public sealed record NeedSettings
{
    // Shares of the growth after which a plant asks for care, each shifted by up to RequestRandomizationRatio
    [Between(0, 1)] public float FirstWaterRequestRatio { get; init; } = 0.3f;
    [Between(0, 1)] public float SprayRequestRatio { get; init; } = 0.6f;
    [Between(0, 1)] public float SecondWaterRequestRatio { get; init; } = 0.85f;
    [Between(0, 1)] public float RequestRandomizationRatio { get; init; } = 0.1f;

    // Shares of the remaining time
    [Between(0, 1)] public float WaterRemainingTimeReducePercent { get; init; } = 0.1f;
    [Between(0, 1)] public float SunRemainingTimeReducePercent { get; init; } = 0.3f;

    // Uses a day, free and for ads
    [AtLeast(0)] public int WaterDailyUsageLimit { get; init; } = 3;
    [AtLeast(0)] public int SprayDailyUsageLimit { get; init; } = 2;
    [AtLeast(0)] public int SunDailyUsageLimit { get; init; } = 1;
    [AtLeast(0)] public int WaterRewardedDailyUsageLimit { get; init; } = 1;
    [AtLeast(0)] public int SprayRewardedDailyUsageLimit { get; init; } = 1;
    [AtLeast(0)] public int SunRewardedDailyUsageLimit { get; init; } = 3;
}
