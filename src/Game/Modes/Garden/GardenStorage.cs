using Newtonsoft.Json;

namespace Sproutmere.Garden;

/// <summary>The garden in the saved game.</summary>
public sealed class GardenStorage : IOlderUnlock
{
    public VaseStorage vase = new();
    public SeedStorage seed = new();
    public PlantStorage plant = new();
    public NeedStorage need = new();
    public SunStorage sun = new();

    // Only games of older versions have them; the unlocking of features reads them once.
    public bool isFeatureUnlocked;
    public bool isFeatureRecentlyActivated;

    FeatureUnlockSave IOlderUnlock.Unlock =>
        new() { feature = GameFeature.Farm, isUnlocked = isFeatureUnlocked, isRecentlyUnlocked = isFeatureRecentlyActivated };
}

public sealed class VaseStorage
{
    public List<VaseSaveData> saves = [];

    public VaseSaveData Get(VaseIndex vaseIndex)
    {
        foreach (var save in saves)
        {
            if (save.vaseIndex == vaseIndex)
                return save;
        }

        saves.Add(new() { vaseIndex = vaseIndex });
        return saves[^1];
    }
}

public sealed class VaseSaveData
{
    public VaseIndex vaseIndex;
    public bool isUnlocked;

    /// <summary>The player has seen its lock spring open.</summary>
    public bool unlockRevealShown;
}

public sealed class SeedStorage
{
    public bool isInitialized;
    [AtLeast(0)] public int currentSeed;

    /// <summary>When the next seed began to grow; unset while there are enough.</summary>
    public DateTime regenerationStartedAt;

    // What was taken since the first offer of a day
    public int popupAdClaimAmount;
    public int popupPurchaseAmount;
    public int popupGemCostMultiplierAmount = 1;
    public DateOnly popupStartedAt;
}

public sealed class PlantStorage
{
    public List<PlantSaveData> saves = [];

    public PlantSaveData Get(VaseIndex vaseIndex)
    {
        foreach (var save in saves)
        {
            if (save.vaseIndex == vaseIndex)
                return save;
        }

        saves.Add(new() { vaseIndex = vaseIndex });
        return saves[^1];
    }
}

/// <summary>How much care was given today.</summary>
public sealed class NeedStorage
{
    /// <summary>The day that the numbers belong to, such as "2025-03-07". Empty before the first.</summary>
    public string currentDayId = "";

    public int waterUsesToday;
    public int sprayUsesToday;
    public int waterRewardedUsesToday;
    public int sprayRewardedUsesToday;

    // Earned by ads and not used yet
    public int waterRewardedAvailableUses;
    public int sprayRewardedAvailableUses;
}

/// <summary>How often the sun has shone. The ticks are those of the latest use; all uses come back with the next day.</summary>
public sealed class SunStorage
{
    public int usesToday;
    [JsonConverter(typeof(TicksConverter))] public DateTime cooldownStartTicks;
    public int rewardedUsesToday;
    [JsonConverter(typeof(TicksConverter))] public DateTime rewardedCooldownStartTicks;

    public int GetUses(Clock clock) => clock.DayOf(cooldownStartTicks) < clock.Today ? 0 : usesToday;

    public int GetRewardedUses(Clock clock) => clock.DayOf(rewardedCooldownStartTicks) < clock.Today ? 0 : rewardedUsesToday;
}
