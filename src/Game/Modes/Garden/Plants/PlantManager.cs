namespace Sproutmere.Garden;

/// <summary>
/// Plants seeds, lets them grow into heroes by the wall clock, also while the game is closed, and gives their cards to whoever
/// harvests them.
/// </summary>
public sealed partial class PlantManager(
    GardenSettings settings, PlantLooks looks, SeedHeroes heroes, VaseManager vaseManager, SeedManager seedManager, NeedManager needManager,
    GardenTutorialService tutorial, RewardManager rewards, IStorage storage, Clock clock, SignalBus signalBus) : IInitializable, ITickable
{
    /// <summary>A plant has just become ripe before the player's eyes.</summary>
    public event Action<VaseIndex> GrowthCompleted;

    private PlantStorage Saved => storage.Data.garden.plant;

    public void Initialize()
    {
        RepairSaves();

        // The player sees again how far everything has grown.
        foreach (var save in Saved.saves)
            save.displayedVisualPhase = save.isPlanted ? PlantVisualPhase.First : PlantVisualPhase.Undefined;
        CompleteGrowth(isNews: false);
    }

    public void Tick() => CompleteGrowth(isNews: true);

    public PlantSaveData GetSave(VaseIndex vaseIndex) => Saved.Get(vaseIndex);

    public PlantData GetLook(SoldierType hero) => looks.Get(hero);

    public bool IsPlanted(VaseIndex vaseIndex) => GetSave(vaseIndex).isPlanted;

    /// <summary>Whether it is ripe, and the player has seen it grow up.</summary>
    public bool IsGrowthCompleted(VaseIndex vaseIndex) =>
        GetSave(vaseIndex) is { isPlanted: true, isGrowthCompleted: true, displayedVisualPhase: PlantVisualPhase.Last };

    public bool HasAnyActiveGrowingPlant() => Saved.saves.Exists(save => save.IsGrowingAt(clock.UtcNow));

    /// <summary>Seconds, as the player is to see them.</summary>
    public float GetRemainingGrowthSeconds(VaseIndex vaseIndex)
    {
        var save = GetSave(vaseIndex);
        return save.IsGrowingAt(clock.UtcNow) && !tutorial.IsWatered(save) ? save.GetRemainingSeconds(clock.UtcNow) : 0;
    }

    /// <summary>How far the plant of a vase has grown.</summary>
    public PlantVisualPhase GetVisualPhase(VaseIndex vaseIndex)
    {
        var (save, now) = (GetSave(vaseIndex), clock.UtcNow);
        if (!save.isPlanted)
            return PlantVisualPhase.Undefined;
        if (!save.IsGrowingAt(now) || tutorial.IsWatered(save))
            return PlantVisualPhase.Last;
        return now - save.plantedAt >= (save.growthEndsAt - save.plantedAt) / 2 ? PlantVisualPhase.Second : PlantVisualPhase.First;
    }

    /// <summary>Plants a hero of the vase's rarity. The seeds are paid with it.</summary>
    public bool TryPlant(VaseIndex vaseIndex)
    {
        var save = GetSave(vaseIndex);
        if (!vaseManager.IsActive(vaseIndex) || save.isPlanted)
            return false;

        var rarity = vaseManager.GetVaseData(vaseIndex).rarity;
        var (row, hero, isForTutorial) = (settings.Plants.GetData(rarity), heroes.ResolveHero(rarity), tutorial.ShouldOverrideFirstPlant());
        if (hero == SoldierType.Undefined || !isForTutorial && !seedManager.TryRemoveSeed(row.seedCost))
            return false;

        var now = clock.UtcNow;
        save = Replace(save, new()
        {
            vaseIndex = vaseIndex,
            isPlanted = true,
            rarity = rarity,
            soldierType = hero,
            seedCost = row.seedCost,
            growthDurationHours = row.growthDurationHours,
            plantedAt = now,
            growthEndsAt = now.AddHours(row.growthDurationHours),
            displayedVisualPhase = PlantVisualPhase.First,
        });
        if (isForTutorial)
            tutorial.ApplyTutorialPlantOverrides(save);
        needManager.InitializePlantNeeds(save);
        storage.SaveSoon();
        return true;
    }

    /// <summary>Shortens the rest of all growth by a share.</summary>
    public List<PlantTimeReductionResult> ApplyGlobalRemainingTimeReduction(float reducePercent)
    {
        var (now, results) = (clock.UtcNow, new List<PlantTimeReductionResult>());
        foreach (var save in Saved.saves.Where(save => save.IsGrowingAt(now)))
        {
            var before = save.GetRemainingSeconds(now);
            var after = before * (1 - reducePercent);
            save.growthEndsAt = now.AddSeconds(after);
            results.Add(new(save.vaseIndex, (int)MathF.Ceiling(before), (int)MathF.Ceiling(after)));
        }

        storage.SaveSoon();
        CompleteGrowth(isNews: true);
        return results;
    }

    // Harvest

    /// <summary>Gives the cards of a ripe plant, and what else waits over it. Then its vase is empty.</summary>
    /// <returns>Ends when the player has seen them.</returns>
    public Task Harvest(VaseIndex vaseIndex)
    {
        // The plant goes from the saved game together with the claim, so that nobody gets its cards twice.
        RewardData[] gifts = GetSave(vaseIndex).happyTokens > 0
            ? [CreateCompletedPlantReward(vaseIndex), GetHappyReward(vaseIndex)]
            : [CreateCompletedPlantReward(vaseIndex)];
        var claim = rewards.ClaimWithPopup(gifts, ResourceInfo.Source(ResourceFrom.Zengarden, $"{vaseIndex}"));
        ClearCompletedPlant(vaseIndex);
        signalBus.Fire(new HarvestCollectedSignal());
        return claim;
    }

    /// <summary>The seed tokens that a happy plant gives.</summary>
    public RewardData GetHappyReward(VaseIndex vaseIndex) =>
        rewards.Grow(RewardData.Of(CurrencyType.SeedToken, GetSave(vaseIndex).happyTokens));

    /// <summary>Gives them before the harvest.</summary>
    public void CollectHappyReward(VaseIndex vaseIndex)
    {
        var reward = GetHappyReward(vaseIndex);
        GetSave(vaseIndex).happyTokens = 0;
        signalBus.Fire(new HappyBonusCollectedSignal());
        rewards.ClaimWithPopup(reward, ResourceInfo.Source(ResourceFrom.Zengarden, "happy_bonus"));
    }

    /// <summary>The cards of a ripe plant, or an empty reward.</summary>
    public RewardData CreateCompletedPlantReward(VaseIndex vaseIndex)
    {
        var save = GetSave(vaseIndex);
        return save is { isPlanted: true, isGrowthCompleted: true }
            ? RewardData.Of(save.soldierType, GetGainCardAmount(save.rarity, save.appliedCareCount))
            : default;
    }

    /// <summary>How many cards a plant gives after so much care.</summary>
    public int GetGainCardAmount(Rarity rarity, int appliedCareCount)
    {
        var amount = settings.Plants.GetData(rarity).gainCardAmount * settings.Plants.GetCareBonusMultiplier(appliedCareCount);
        return Math.Max(1, (int)MathF.Round(amount));
    }

    public void ClearCompletedPlant(VaseIndex vaseIndex)
    {
        Clear(GetSave(vaseIndex));
        storage.SaveSoon();
    }

    private void CompleteGrowth(bool isNews)
    {
        var now = clock.UtcNow;
        for (var i = 0; i < Saved.saves.Count; i++)
        {
            var save = Saved.saves[i];
            if (!save.isPlanted || save.isGrowthCompleted || save.growthEndsAt > now)
                continue;

            save.isGrowthCompleted = true;
            storage.SaveSoon();
            if (isNews)
                GrowthCompleted?.Invoke(save.vaseIndex);
        }
    }

    private void Clear(PlantSaveData save) => Replace(save, new() { vaseIndex = save.vaseIndex });

    private PlantSaveData Replace(PlantSaveData old, PlantSaveData save) => Saved.saves[Saved.saves.IndexOf(old)] = save;
}

/// <summary>Seconds that a plant needed before and needs now.</summary>
public readonly record struct PlantTimeReductionResult(VaseIndex VaseIndex, int OldRemainingSeconds, int NewRemainingSeconds);
