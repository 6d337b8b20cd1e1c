namespace Core;

/// <summary>The player has won, merged or looked at runes.</summary>
public readonly record struct RunesChangedSignal;

/// <summary>The heroes wear other runes.</summary>
public readonly record struct RuneEquipmentChangedSignal;

/// <param name="ingredientItemIds">What was used up.</param>
public readonly record struct RuneMergeCompletedSignal(IReadOnlyList<ItemIdentifier> ingredientItemIds, ItemIdentifier resultItemId);
