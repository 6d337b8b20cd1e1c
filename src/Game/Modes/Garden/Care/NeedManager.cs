using static TobHelper.LocalizationKey;

namespace Sproutmere.Garden;

/// <summary>
/// Gives plants the care they ask for. Water makes them grow faster, spray makes them happy. Each day has some free uses of both;
/// then an ad gives a further one, which has to be used the same day.
/// </summary>
public sealed class NeedManager(
    GardenSettings settings, IStorage storage, Clock clock, Randomness random, GardenTutorialService tutorial, Analytics analytics)
    : IInitializable
{
    private const float ShortestGap = 0.01f; // between two requests, as a share of the growth

    /// <summary>A plant was watered. With the seconds that it needed before and needs now.</summary>
    public event Action<VaseIndex, int, int> WaterApplied;

    /// <summary>A plant is free of its bugs. With the seed tokens that it gives for that.</summary>
    public event Action<VaseIndex, int> SprayApplied;

    private NeedSettings Settings => settings.Care;
    private GardenStorage Saved => storage.Data.garden;

    public void Initialize()
    {
        foreach (var plant in Saved.plant.saves)
            InitializePlantNeeds(plant);
    }

    /// <summary>Draws the moments at which a new plant will ask for care.</summary>
    public void InitializePlantNeeds(PlantSaveData save)
    {
        if (!save.isPlanted || save.areNeedRequestsInitialized)
            return;

        var water = Randomized(Settings.FirstWaterRequestRatio);
        var spray = Math.Max(Randomized(Settings.SprayRequestRatio), water + ShortestGap);
        var secondWater = Math.Max(Randomized(Settings.SecondWaterRequestRatio), spray + ShortestGap);
        save.firstWaterRequestRatio = water;
        save.sprayRequestRatio = Math.Min(spray, 1);
        save.secondWaterRequestRatio = Math.Min(secondWater, 1);
        save.isFirstWaterCompleted = save.isSprayCompleted = save.isSecondWaterCompleted = false;
        save.areNeedRequestsInitialized = true;
        storage.SaveSoon();

        float Randomized(float ratio) =>
            Math.Clamp(ratio + random.Range(-Settings.RequestRandomizationRatio, Settings.RequestRandomizationRatio), 0, 1);
    }

    /// <summary>What the plant of a vase asks for now.</summary>
    public PlantNeedType GetActiveNeed(VaseIndex vaseIndex) => ToNeedType(Saved.plant.Get(vaseIndex).GetNeedPhase(clock.UtcNow));

    public static PlantNeedType ToNeedType(PlantNeedPhase phase) => phase switch
    {
        PlantNeedPhase.FirstWater or PlantNeedPhase.SecondWater => PlantNeedType.Water,
        PlantNeedPhase.Spray => PlantNeedType.Spray,
        _ => PlantNeedType.None,
    };

    /// <summary>Whether the player may take the can or the spray in hand.</summary>
    public bool CanStartNeedDrag(PlantNeedType needType) => CanUseNeedToday(needType) || tutorial.HasActiveTutorialNeed(needType);

    /// <summary>Why this care can't be given to the plant of a vase now, or null.</summary>
    public string GetApplyBlockedReason(VaseIndex vaseIndex, PlantNeedType needType)
    {
        if (!CanUseNeedToday(needType) && !tutorial.CanUseTutorialNeed(vaseIndex, needType))
            return LocalizationService.Get(no_usage_left);
        return GetUnwantedReason(vaseIndex, needType);
    }

    /// <summary>Says that the plant of a vase doesn't ask for this care now. Null if it does.</summary>
    public string GetUnwantedReason(VaseIndex vaseIndex, PlantNeedType needType) => GetActiveNeed(vaseIndex) == needType
        ? null
        : LocalizationService.Get(
            needType == PlantNeedType.Water ? this_plant_does_not_need_water_now : this_plant_does_not_need_spray_now);

    public bool TryApplyNeed(VaseIndex vaseIndex, PlantNeedType needType)
    {
        if (GetApplyBlockedReason(vaseIndex, needType) != null)
            return false;

        var save = Saved.plant.Get(vaseIndex);
        if (!tutorial.IsTutorialPlant(save))
            SpendUse(needType);
        if (needType == PlantNeedType.Spray)
            Spray(save);
        else
            Water(save);
        analytics.ItemConsumed(new($"Free_{needType}", 0, ResourceSink.Zengarden));
        storage.SaveSoon();
        return true;
    }

    // Uses

    public bool CanUseNeedToday(PlantNeedType needType) => GetUsageState(needType).TotalRemainingUses > 0;

    public NeedUsageState GetUsageState(PlantNeedType needType)
    {
        BeginDay();
        var need = Saved.need;
        return needType switch
        {
            PlantNeedType.Water => new(
                Math.Max(0, Settings.WaterDailyUsageLimit - need.waterUsesToday), Settings.WaterDailyUsageLimit,
                Math.Max(0, Settings.WaterRewardedDailyUsageLimit - need.waterRewardedUsesToday), Settings.WaterRewardedDailyUsageLimit,
                need.waterRewardedAvailableUses),
            PlantNeedType.Spray => new(
                Math.Max(0, Settings.SprayDailyUsageLimit - need.sprayUsesToday), Settings.SprayDailyUsageLimit,
                Math.Max(0, Settings.SprayRewardedDailyUsageLimit - need.sprayRewardedUsesToday), Settings.SprayRewardedDailyUsageLimit,
                need.sprayRewardedAvailableUses),
            _ => default,
        };
    }

    /// <summary>Why no ad can be watched for a further use, or null.</summary>
    public string GetRewardedBlockedReason(PlantNeedType needType) => GetUsageState(needType) switch
    {
        { remainingUses: > 0 } => LocalizationService.Get(free_uses_left),
        { rewardedDailyLimit: < 1 } => LocalizationService.Get(ad_unavailable),
        { rewardedRemainingUses: < 1 } => LocalizationService.Get(daily_ad_limit_reached),
        _ => null,
    };

    /// <summary>Adds a use after an ad.</summary>
    public bool TryGrantRewardedUse(PlantNeedType needType)
    {
        if (GetRewardedBlockedReason(needType) != null)
            return false;

        if (needType == PlantNeedType.Spray)
            (Saved.need.sprayRewardedUsesToday, Saved.need.sprayRewardedAvailableUses) =
                (Saved.need.sprayRewardedUsesToday + 1, Saved.need.sprayRewardedAvailableUses + 1);
        else
            (Saved.need.waterRewardedUsesToday, Saved.need.waterRewardedAvailableUses) =
                (Saved.need.waterRewardedUsesToday + 1, Saved.need.waterRewardedAvailableUses + 1);
        ReportObtained($"Free_{needType}", "Rewarded_Ads");
        storage.SaveSoon();
        return true;
    }

    // Free uses go first: the others were earned.
    private void SpendUse(PlantNeedType needType)
    {
        var isFree = GetUsageState(needType).remainingUses > 0;
        var need = Saved.need;
        if (needType == PlantNeedType.Spray)
        {
            need.sprayUsesToday += isFree ? 1 : 0;
            need.sprayRewardedAvailableUses -= isFree ? 0 : 1;
        }
        else
        {
            need.waterUsesToday += isFree ? 1 : 0;
            need.waterRewardedAvailableUses -= isFree ? 0 : 1;
        }
    }

    private void BeginDay()
    {
        var today = $"{clock.Today:O}";
        if (Saved.need.currentDayId == today)
            return;

        Saved.need = new() { currentDayId = today };
        foreach (var item in (string[])["Free_Spray", "Free_Water", "Rewarded_Spray", "Rewarded_Water"])
            ReportObtained(item, "Daily_Usage");
        storage.SaveSoon();
    }

    private void Spray(PlantSaveData save)
    {
        save.isSprayCompleted = true;
        save.appliedCareCount++;
        save.happyTokens = settings.Plants.GetData(save.rarity).happyBonusSeedTokenAmount;
        SprayApplied?.Invoke(save.vaseIndex, save.happyTokens);
    }

    private void Water(PlantSaveData save)
    {
        var now = clock.UtcNow;
        var before = save.GetRemainingSeconds(now);
        if (!tutorial.TryApplyTutorialWater(save))
        {
            if (save.GetNeedPhase(now) == PlantNeedPhase.FirstWater)
                save.isFirstWaterCompleted = true;
            else
                save.isSecondWaterCompleted = true;
            save.appliedCareCount++;
            save.growthEndsAt = now.AddSeconds(before * (1 - Settings.WaterRemainingTimeReducePercent));
        }

        var after = tutorial.IsWatered(save) ? 0 : save.GetRemainingSeconds(now);
        WaterApplied?.Invoke(save.vaseIndex, (int)MathF.Ceiling(before), (int)MathF.Ceiling(after));
    }

    private void ReportObtained(string item, string source) => analytics.ItemObtained(
        new(item, 0, ResourceItemType.Consumable, ResourceInfo.Source(ResourceFrom.Zengarden, source)));
}

/// <param name="remainingUses">Free ones today.</param>
/// <param name="rewardedRemainingUses">Ads that may still be watched today.</param>
/// <param name="rewardedAvailableUses">Earned by ads and not used yet.</param>
public readonly record struct NeedUsageState(
    int remainingUses, int dailyLimit, int rewardedRemainingUses, int rewardedDailyLimit, int rewardedAvailableUses)
{
    public int TotalRemainingUses => remainingUses + rewardedAvailableUses;

    /// <summary>Nothing is left, but an ad would give one more.</summary>
    public bool CanWatchRewardedToday => TotalRemainingUses < 1 && rewardedRemainingUses > 0;
}
