namespace Sproutmere.Garden;

/// <summary>The plant of a vase, from the seed to the harvest.</summary>
public sealed class PlantSaveData
{
    public VaseIndex vaseIndex;
    public Rarity rarity;

    /// <summary>The hero whose cards it gives.</summary>
    public SoldierType soldierType;

    public int seedCost;

    /// <summary>0 for the plant of the first lesson, which grows in minutes.</summary>
    [Between(0, 1000)] public int growthDurationHours;

    public bool isPlanted;
    public bool isGrowthCompleted;
    public DateTime plantedAt;
    public DateTime growthEndsAt;

    // Shares of the growth after which it asks for care. The next request takes the place of one that nobody answered.
    public bool areNeedRequestsInitialized;
    public float firstWaterRequestRatio;
    public float sprayRequestRatio;
    public float secondWaterRequestRatio;
    public bool isFirstWaterCompleted;
    public bool isSprayCompleted;
    public bool isSecondWaterCompleted;

    /// <summary>More care gives more cards.</summary>
    public int appliedCareCount;

    /// <summary>Seed tokens that it gives for its spray, until the player takes them. Written for a beginner.</summary>
    public int happyTokens;

    /// <summary>How far the player has seen it grow in this visit.</summary>
    public PlantVisualPhase displayedVisualPhase;

    public bool IsGrowingAt(DateTime now) => isPlanted && !isGrowthCompleted && growthEndsAt > now;

    /// <summary>Seconds until it is ripe.</summary>
    public float GetRemainingSeconds(DateTime now) => (float)Math.Max(0, (growthEndsAt - now).TotalSeconds);

    /// <summary>The care that it asks for now.</summary>
    public PlantNeedPhase GetNeedPhase(DateTime now)
    {
        if (!isPlanted || isGrowthCompleted || !areNeedRequestsInitialized)
            return PlantNeedPhase.None;

        // What counts is the rest, so whatever shortens it brings the later requests nearer.
        var duration = growthDurationHours > 0 ? growthDurationHours * 3600f : (float)(growthEndsAt - plantedAt).TotalSeconds;
        if (duration <= 0)
            return PlantNeedPhase.None;

        var elapsed = Math.Clamp(duration - GetRemainingSeconds(now), 0, duration);
        if (elapsed >= duration * secondWaterRequestRatio)
            return isSecondWaterCompleted ? PlantNeedPhase.None : PlantNeedPhase.SecondWater;
        if (elapsed >= duration * sprayRequestRatio)
            return isSprayCompleted ? PlantNeedPhase.None : PlantNeedPhase.Spray;
        if (elapsed >= duration * firstWaterRequestRatio)
            return isFirstWaterCompleted ? PlantNeedPhase.None : PlantNeedPhase.FirstWater;
        return PlantNeedPhase.None;
    }
}

/// <summary>What the growing plant looks like.</summary>
public enum PlantVisualPhase
{
    Undefined = 0,

    /// <summary>A seedling, the same in every vase.</summary>
    First = 1,

    /// <summary>Its hero, asleep.</summary>
    Second = 2,

    /// <summary>Its hero, awake and larger than the pot.</summary>
    Last = 3,
}

public enum PlantNeedType
{
    None = 0,
    Water = 1,
    Spray = 2,
    Sun = 3,
}

/// <summary>The requests of a plant, in their order.</summary>
public enum PlantNeedPhase
{
    None = 0,
    FirstWater = 1,
    Spray = 2,
    SecondWater = 3,
}
