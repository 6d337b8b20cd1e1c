namespace Sproutmere.Farm;

/// <summary>The fields of the farm: how heavy their crops get, and what the player does with them.</summary>
public sealed partial class FarmFieldManager(
    FarmManager farmManager, FarmInventoryManager inventory, FarmSettings settings, CurrencyManager currencyManager, IStorage storage,
    SignalBus signalBus, Clock clock) : IInitializable
{
    /// <summary>Something was planted, fertilized or harvested.</summary>
    public event Action FieldsChanged;

    public int FieldCount => Farm.fields.Count;

    private FarmStorage Farm => farmManager.Storage;

    public void Initialize()
    {
        signalBus.Subscribe<StorageLoadedSignal>(OnStorageLoaded);
        farmManager.ClocksResolved += OnClocksResolved;
        farmManager.ResolveClocks();
    }

    public FarmFieldState GetFieldState(int fieldIndex)
    {
        if (!IsField(fieldIndex))
            return default;

        var (now, field) = (clock.UtcNow, Farm.fields[fieldIndex]);
        var isPlanted = field.plantId != FarmFieldLogic.EmptyPlantId;
        var state = new FarmFieldState
        {
            fieldIndex = fieldIndex,
            plantId = field.plantId,
            investedFertilizer = field.investedFertilizer,
            bonusFertilizer = field.bonusFertilizer,
            weightGrade = -1,
            growthStageIndex = -1,
            scale = 1,
            groundScale = 1,
            isHarvestReady = isPlanted && HasCycleEnded(now),
            canFertilize = isPlanted && !HasCycleEnded(now),
            isValid = true,
        };
        if (settings.Plants.Get(field.plantId) is not { } plant)
            return state;

        var weight = GetWeight(field, now);
        var grade = FarmWeightCurve.WeightGradeFor(weight, plant.WeightGrades);
        var stage = FarmGrowthTiming.StageIndexFor(GetProgress(now), settings.GetStageThresholds(plant.GrowthStages.Count));
        var form = plant.GrowthStages[stage];
        var scale = FarmWeightCurve.ScaleFor(weight, plant, settings, form.PlantScale);
        return state with
        {
            weight = weight,
            weightGrade = grade,
            rarity = plant.WeightGrades[grade].Rarity,
            gradeFill = FarmWeightCurve.GradeFillRatio(weight, plant.WeightGrades, grade),
            growthStageIndex = stage,
            scale = scale,
            groundScale = FarmWeightCurve.SoilScaleFor(scale, form.GroundScale, settings.SoilScaleFollow),
        };
    }

    /// <summary>Spends fertilizer on a field.</summary>
    /// <param name="amount">One of <see cref="FarmSettings.FertilizeTiers"/>.</param>
    public FarmFieldActionResult Fertilize(int fieldIndex, int amount)
    {
        farmManager.ResolveClocks();
        if (CheckGrowing(fieldIndex) is not FarmFieldActionResult.Success and var fault)
            return fault;
        if (!settings.FertilizeTiers.Contains(amount))
            return FarmFieldActionResult.InvalidAmount;
        if (!currencyManager.Has(CurrencyType.Fertilizer, amount))
            return FarmFieldActionResult.InsufficientFertilizer;

        var field = Farm.fields[fieldIndex];
        currencyManager.Remove(CurrencyType.Fertilizer, amount, ResourceInfo.Sink(ResourceSink.Farm, "Fertilize", $"{field.plantId}"));
        field.investedFertilizer += amount;
        storage.SaveSoon();
        signalBus.Fire(new FarmFieldFertilizeUsedSignal(amount));
        FieldsChanged?.Invoke();
        return FarmFieldActionResult.Success;
    }

    /// <summary>Adds fertilizer that costs nothing to a field.</summary>
    public FarmFieldActionResult ApplyBoost(int fieldIndex, int amount) => ApplyBoost([fieldIndex], amount);

    /// <summary>The same for all fields on which something grows.</summary>
    public FarmFieldActionResult ApplyBoostToAll(int amount) => ApplyBoost(Enumerable.Range(0, FieldCount), amount);

    private bool IsField(int fieldIndex) => fieldIndex >= 0 && fieldIndex < FieldCount;

    private FarmFieldActionResult CheckGrowing(int fieldIndex) =>
        !IsField(fieldIndex) ? FarmFieldActionResult.InvalidFieldIndex
        : Farm.fields[fieldIndex].plantId == FarmFieldLogic.EmptyPlantId ? FarmFieldActionResult.FieldEmpty
        : HasCycleEnded(clock.UtcNow) ? FarmFieldActionResult.CycleEnded
        : FarmFieldActionResult.Success;

    private FarmFieldActionResult ApplyBoost(IEnumerable<int> fieldIndexes, int amount)
    {
        farmManager.ResolveClocks();
        var results = fieldIndexes.Select(index => AddBonus(index, amount)).ToList();
        if (!results.Contains(FarmFieldActionResult.Success))
            return results.LastOrDefault(FarmFieldActionResult.FieldEmpty);

        storage.SaveSoon();
        FieldsChanged?.Invoke();
        return FarmFieldActionResult.Success;
    }

    private FarmFieldActionResult AddBonus(int fieldIndex, int amount)
    {
        if (CheckGrowing(fieldIndex) is not FarmFieldActionResult.Success and var fault)
            return fault;
        if (amount < 1)
            return FarmFieldActionResult.InvalidAmount;

        Farm.fields[fieldIndex].bonusFertilizer += amount;
        return FarmFieldActionResult.Success;
    }

    private void PublishChange()
    {
        storage.SaveSoon();
        FieldsChanged?.Invoke();
        AnnouncePhase(clock.UtcNow);
    }
}
