namespace Sproutmere;

/// <summary>A plant stands on a slot, whoever or whatever put it there.</summary>
public readonly record struct PlantPlacedSignal(PlaceablePlant plant);

/// <summary>The player merged two plants. What grows along with them, or by a perk, is not told.</summary>
public readonly record struct PlantMergeSignal(PlaceablePlant mergedPlant);
