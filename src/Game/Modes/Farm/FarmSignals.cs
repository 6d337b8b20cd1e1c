namespace Sproutmere.Farm;

/// <param name="endedAt">The moment when it was noticed (UTC).</param>
public readonly record struct FarmCycleEndedSignal(DateTime endedAt);

public readonly record struct FarmFieldHarvestedSignal(int fieldIndex, int plantId, long weightGrams);

/// <param name="amount">Fertilizer spent on a field.</param>
public readonly record struct FarmFieldFertilizeUsedSignal(int amount);

public readonly record struct FarmCropFedSignal(int plantId, long weightGrams);

/// <param name="amount">Pinballs that the farm made while the player was away.</param>
public readonly record struct FarmAfkClaimedSignal(int amount);

/// <summary>Offers fertilizer for sale.</summary>
public sealed class ShowNeedMoreFertilizerPopupSignal;
