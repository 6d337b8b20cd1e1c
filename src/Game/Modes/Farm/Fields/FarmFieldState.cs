namespace Sproutmere.Farm;

/// <summary>All that is to be seen of a field now.</summary>
/// <param name="plantId">0 for an empty field.</param>
/// <param name="weight">Kilograms.</param>
/// <param name="weightGrade">The grade among those of its crop; -1 without a crop.</param>
/// <param name="gradeFill">How near the next grade is, from 0 to 1.</param>
/// <param name="scale">How large the crop is drawn.</param>
/// <param name="groundScale">The same for its soil.</param>
/// <param name="isValid">False if there is no such field.</param>
public readonly record struct FarmFieldState(
    int fieldIndex, int plantId, int investedFertilizer, int bonusFertilizer, float weight, int weightGrade, Rarity rarity,
    float gradeFill, int growthStageIndex, float scale, float groundScale, bool isHarvestReady, bool canFertilize, bool isValid)
{
    public bool IsPlanted => plantId != FarmFieldLogic.EmptyPlantId;
}
