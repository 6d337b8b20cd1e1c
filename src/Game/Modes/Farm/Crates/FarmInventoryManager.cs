namespace Sproutmere.Farm;

/// <summary>Keeps the harvest in crates, and feeds it to the farm's animals, all of one crop at a time.</summary>
public sealed class FarmInventoryManager(FarmManager farmManager, FarmSettings settings, IStorage storage, SignalBus signalBus)
    : IInitializable
{
    public event Action InventoryChanged;

    public bool HasStock => TotalGrams() > 0;

    private FarmStorage Farm => farmManager.Storage;

    public void Initialize()
    {
        signalBus.Subscribe<StorageLoadedSignal>(_ => PublishChange());
        PublishChange();
    }

    public FarmInventoryState GetState(int plantId) => settings.Plants.Get(plantId) is { } plant ? GetState(plant) : default;

    public long GetGrams(int plantId) => Farm.FindInventory(plantId)?.weightGrams ?? 0;

    public long TotalGrams() => Farm.inventory.Sum(stock => stock.weightGrams);

    /// <summary>The caller saves the harvest.</summary>
    public void Add(int plantId, long grams)
    {
        if (plantId == FarmFieldLogic.EmptyPlantId || grams <= 0)
            return;

        Farm.GetInventory(plantId).weightGrams += grams;
        PublishChange();
    }

    public bool CanFeed(int plantId) => GetGrams(plantId) > 0;

    /// <returns>The grams that were eaten.</returns>
    public long Feed(int plantId)
    {
        var grams = TakeAllOf(plantId);
        if (grams < 1)
            return 0;

        Farm.creature.fedWeightGrams += grams;
        signalBus.Fire(new FarmCropFedSignal(plantId, grams));
        return grams;
    }

    /// <returns>The grams that were in the crate.</returns>
    public long TakeAllOf(int plantId)
    {
        var grams = GetGrams(plantId);
        if (grams < 1)
            return 0;

        Farm.FindInventory(plantId).weightGrams = 0;
        storage.SaveSoon();
        PublishChange();
        return grams;
    }

    private FarmInventoryState GetState(FarmPlantData plant)
    {
        var grams = GetGrams(plant.Id);
        var weight = FarmWeightCurve.ToKilograms(grams);
        var grade = FarmWeightCurve.WeightGradeFor(weight, plant.WeightGrades);
        return new(plant.Id, grams, weight, grade, FarmWeightCurve.GradeFillRatio(weight, plant.WeightGrades, grade));
    }

    private void PublishChange()
    {
        farmManager.SetNotification(FarmNotificationSource.Storage, HasStock);
        InventoryChanged?.Invoke();
    }
}

/// <summary>What is in the crate of a crop.</summary>
/// <param name="weight">Kilograms.</param>
/// <param name="weightGrade">The grade that a single crop of this weight would have.</param>
/// <param name="gradeFill">How near the next grade is, from 0 to 1.</param>
public readonly record struct FarmInventoryState(int plantId, long weightGrams, float weight, int weightGrade, float gradeFill)
{
    public bool HasStock => weightGrams > 0;
}
