using static TobHelper.LocalizationKey;

namespace Sproutmere.Garden;

/// <summary>
/// Lets the sun shine, which brings all growing plants nearer to their harvest: once a day for free, some times more for ads.
/// </summary>
public sealed class SunManager(GardenSettings settings, PlantManager plantManager, IStorage storage, Clock clock, Analytics analytics)
    : IDisposable
{
    private SunUsageMode _running;

    /// <summary>The sun has begun to rise. Who shows it calls <see cref="ApplySunBoost"/> when it has shone.</summary>
    public event Action Started;

    /// <summary>The seconds that a plant needed before and needs now.</summary>
    public event Action<PlantTimeReductionResult> SunApplied;

    public float RemainingTimeReducePercent => Settings.SunRemainingTimeReducePercent;

    private NeedSettings Settings => settings.Care;
    private SunStorage Saved => storage.Data.garden.sun;

    /// <summary>A sun that has been paid for shines even if the player leaves.</summary>
    public void Dispose() => ApplySunBoost();

    public SunUsageState GetUsageState() => new(
        Math.Max(0, Settings.SunDailyUsageLimit - Saved.GetUses(clock)),
        Math.Max(0, Settings.SunRewardedDailyUsageLimit - Saved.GetRewardedUses(clock)), Settings.SunRewardedDailyUsageLimit);

    /// <summary>Something would grow faster, and it costs nothing.</summary>
    public bool HasFreeUse => _running == SunUsageMode.None && GetUsageState().RemainingUses > 0 && plantManager.HasAnyActiveGrowingPlant();

    /// <summary>Why the sun can't shine now, in the player's language, or null.</summary>
    public string GetUseBlockedReason(SunUsageMode mode)
    {
        if (_running != SunUsageMode.None)
            return LocalizationService.Get(sun_already_in_use);
        if (!plantManager.HasAnyActiveGrowingPlant())
            return LocalizationService.Get(no_growing_plants_available);

        var state = GetUsageState();
        return mode == SunUsageMode.Rewarded
            ? state.RewardedRemainingUses > 0 ? null : LocalizationService.Get(no_rewarded_usage_left_today)
            : state.RemainingUses > 0 ? null : LocalizationService.Get(no_usage_left);
    }

    public bool TryStartSunBoost(SunUsageMode mode)
    {
        if (GetUseBlockedReason(mode) != null)
            return false;

        _running = mode;
        analytics.ItemObtained(new(
            ItemOf(mode), 0, ResourceItemType.Consumable, ResourceInfo.Source(ResourceFrom.Zengarden, ItemOf(mode))));
        Started?.Invoke();
        return true;
    }

    /// <summary>The sun has shone. It only counts if anything was still growing.</summary>
    public void ApplySunBoost()
    {
        var mode = _running;
        _running = SunUsageMode.None;
        if (mode == SunUsageMode.None || !plantManager.HasAnyActiveGrowingPlant())
            return;

        Count(mode);
        foreach (var result in plantManager.ApplyGlobalRemainingTimeReduction(RemainingTimeReducePercent))
        {
            plantManager.GetSave(result.VaseIndex).appliedCareCount++;
            SunApplied?.Invoke(result);
        }
    }

    private void Count(SunUsageMode mode)
    {
        if (mode == SunUsageMode.Rewarded)
            (Saved.rewardedUsesToday, Saved.rewardedCooldownStartTicks) = (Saved.GetRewardedUses(clock) + 1, clock.UtcNow);
        else
            (Saved.usesToday, Saved.cooldownStartTicks) = (Saved.GetUses(clock) + 1, clock.UtcNow);
        analytics.ItemConsumed(new(ItemOf(mode), 0, ResourceSink.Zengarden));
        storage.SaveSoon();
    }

    private static string ItemOf(SunUsageMode mode) => mode == SunUsageMode.Rewarded ? "Rewarded_Sun" : "Free_Sun";
}

public enum SunUsageMode
{
    None = 0,

    /// <summary>For free.</summary>
    Default = 1,

    /// <summary>For an ad.</summary>
    Rewarded = 2,
}

/// <param name="RemainingUses">Free ones today.</param>
/// <param name="RewardedRemainingUses">Ads that may still be watched today.</param>
public readonly record struct SunUsageState(int RemainingUses, int RewardedRemainingUses, int RewardedDailyLimit);
