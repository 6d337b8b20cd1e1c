namespace Sproutmere;

/// <summary>A plant was put on a slot, by the player or by the game.</summary>
public readonly record struct PlantPlacedSignal(PlaceablePlant plant);

/// <summary>The player merged two plants. Not fired for plants that grow along with them, or by a perk.</summary>
public readonly record struct PlantMergeSignal(PlaceablePlant mergedPlant);

/// <summary>A plant has lost all its health, and is out of action until the fight is over.</summary>
/// <param name="attacker">Whose hit was the last, or null.</param>
public readonly record struct PlantWitheredSignal(PlaceablePlant plant, IBattler attacker);

/// <summary>A plant reached the highest level.</summary>
public readonly record struct SuperMergeSignal(SoldierType SoldierType);

/// <summary>Asks for an explanation of the earth of a slot.</summary>
/// <param name="type">Ordinary earth is only worth a word where no pipe reaches it.</param>
/// <param name="sprinkler">The first of the board: another one like it makes its pipe longer.</param>
public readonly record struct SoilInfoSignal(SoilType type, PlaceableSettings sprinkler);
