namespace Sproutmere.Farm;

/// <summary>The numbers of the farm. Its crops stand in a table of their own.</summary>
public sealed record FarmSettings
{
    /// <summary>Without it there is no farm at all, whatever level the player has.</summary>
    public bool IsAvailable { get; init; }

    [AtLeast(0)] public int FieldCount { get; init; } = 6;
    [AtLeast(0)] public int CycleDurationMinutes { get; init; } = 60;

    /// <summary>When crops change their looks. Those with another number of stages grow evenly.</summary>
    public IReadOnlyList<FarmGrowthStageRatios> GrowthStageRatios { get; init; } = [];

    // Weight of a crop: its factor x scale x fertilizer ^ exponent
    [AtLeast(0)] public float WeightScale { get; init; } = 20; // kg
    [AtLeast(0.01)] public float WeightExponent { get; init; } = 0.38f;

    /// <summary>Crops grow a little without the player, as if he had spent this much.</summary>
    [AtLeast(0)] public float TimeGrowthFertilizerPerHour { get; init; }

    // How large a crop looks
    [AtLeast(0.01)] public float PlantScaleReference { get; init; } = 4; // kg, times the crop's factor; heavier ones are drawn larger
    [AtLeast(0.01)] public float PlantScaleMin { get; init; } = 0.8f;
    [AtLeast(0.01)] public float PlantScaleMax { get; init; } = 2;
    [AtLeast(0)] public float PlantScaleExponent { get; init; } = 0.179f;
    [Between(0, 1)] public float SoilScaleFollow { get; init; } = 0.4f; // share of that growth

    [AtLeast(0)] public int InitialFertilizer { get; init; } = 100;
    public IReadOnlyList<FarmFertilizeTier> FertilizeTiers { get; init; } = [];
    [AtLeast(0)] public float FeedPointsPerKilogram { get; init; } = 1000; // of the farm pass

    // Fertilizer that boosts add: the sun to all fields, the others to one
    [AtLeast(0)] public int BoostFertilizerSun { get; init; } = 5;
    [AtLeast(0)] public int BoostFertilizerWater { get; init; } = 10;
    [AtLeast(0)] public int BoostFertilizerSpray { get; init; } = 10;

    // How often each boost can be used: for free, and for an ad
    [AtLeast(0)] public int BoostFreeUses { get; init; } = 1;
    [AtLeast(1)] public int BoostFreeRefreshHours { get; init; } = 6;
    [AtLeast(0)] public int BoostRewardedUses { get; init; } = 3;
    [AtLeast(1)] public int BoostRewardedRefreshHours { get; init; } = 6;

    // Pinballs that the farm makes while the player is away
    [AtLeast(1)] public int AfkMaxWindowHours { get; init; } = 24;
    [AtLeast(1)] public int AfkIntervalMinutes { get; init; } = 30;
    public IReadOnlyList<FarmAfkRateTier> AfkRateTiers { get; init; } = [];
    [AtLeast(0)] public int AfkRateChapterStep { get; init; } = 10; // beyond the last tier
    [AtLeast(0)] public int AfkRateStepBonus { get; init; } = 5; // balls for each such step

    public FarmPlantRepository Plants { get; init; } = [];

    public static FarmSettings Read() => Settings.Read<FarmSettings>("farm") with { Plants = FarmPlantRepository.Read() };

    public static IEnumerable<ContentFault> FindFaults() =>
        Read().Plants.FindAuthoringErrors().Select(error => new ContentFault("data/crops.csv", "", error));

    /// <summary>The share of a cycle at which each stage begins.</summary>
    public IReadOnlyList<float> GetStageThresholds(int stageCount) =>
        GrowthStageRatios.FirstOrDefault(ratios => ratios.StageCount == stageCount)?.Thresholds is { } known && known.Count == stageCount
            ? known
            : FarmGrowthTiming.EvenThresholds(stageCount);

    public int GetBoostFertilizer(FarmBoostType type) => type switch
    {
        FarmBoostType.Sun => BoostFertilizerSun,
        FarmBoostType.Water => BoostFertilizerWater,
        FarmBoostType.Spray => BoostFertilizerSpray,
        _ => 0,
    };

    /// <param name="chapterIndex">From 0; the tiers count from 1.</param>
    public int GetAfkBallsPerInterval(int chapterIndex)
    {
        if (AfkRateTiers.Count == 0)
            return 0;

        var chapter = chapterIndex + 1;
        var top = AfkRateTiers.MaxBy(tier => tier.FromChapter);
        var reached = AfkRateTiers.Where(tier => tier.FromChapter <= chapter).MaxBy(tier => tier.FromChapter)
            ?? AfkRateTiers.MinBy(tier => tier.FromChapter);
        var extraSteps = chapter < top.FromChapter || AfkRateChapterStep == 0 ? 0 : (chapter - top.FromChapter) / AfkRateChapterStep;
        return reached.BallsPerInterval + AfkRateStepBonus * extraSteps;
    }
}

/// <summary>When the crops with this many stages change their looks, in shares of a cycle.</summary>
public sealed record FarmGrowthStageRatios
{
    public int StageCount { get; init; } = 3;
    [Between(0, 1)] public IReadOnlyList<float> Thresholds { get; init; } = [0, 0.4f, 0.75f];
}

/// <summary>An amount of fertilizer that can be spent on a field in one go.</summary>
public sealed record FarmFertilizeTier
{
    [AtLeast(1)] public int Amount { get; init; } = 1;

    /// <summary>Large amounts are only offered to players who have this much.</summary>
    [AtLeast(0)] public int RequiredFertilizer { get; init; }
}

public sealed record FarmAfkRateTier
{
    [AtLeast(1)] public int FromChapter { get; init; } = 5;
    [AtLeast(0)] public int BallsPerInterval { get; init; } = 5;
}
