namespace Sproutmere.Farm;

// What a harvest gives: the weight that its field has reached, in the crate of its crop
partial class FarmFieldManager
{
    /// <summary>Brings the crop of a ripe field to the crates.</summary>
    public FarmFieldActionResult Harvest(int fieldIndex)
    {
        farmManager.ResolveClocks();
        var now = clock.UtcNow;
        if (!IsField(fieldIndex))
            return FarmFieldActionResult.InvalidFieldIndex;

        var field = Farm.fields[fieldIndex];
        if (field.plantId == FarmFieldLogic.EmptyPlantId)
            return FarmFieldActionResult.FieldEmpty;
        if (!HasCycleEnded(now))
            return FarmFieldActionResult.CycleNotEnded;

        var grams = FarmWeightCurve.ToGrams(GetWeight(field, now));
        var plantId = FarmFieldLogic.ClearField(field);
        inventory.Add(plantId, grams);
        signalBus.Fire(new FarmFieldHarvestedSignal(fieldIndex, plantId, grams));
        PublishChange();
        return FarmFieldActionResult.Success;
    }

    private float GetWeight(FarmFieldSave field, DateTime now) => FarmWeightCurve.WeightFor(
        field, settings.Plants.Get(field.plantId), settings,
        FarmCycleClock.ClampedElapsedHours(now, Farm.cycleStartedAt, settings.CycleDurationMinutes));
}
