namespace Sproutmere;

/// <param name="type">A hero or a sprinkler.</param>
/// <param name="changeAmount">How many were added or removed; never negative.</param>
public readonly record struct CharacterCardChangedSignal(
    CardType cardType, int type, int currentAmount, int changeAmount, ResourceInfo resourceInfo);

/// <inheritdoc cref="CharacterCardChangedSignal"/>
public readonly record struct UniversalCardChangedSignal(
    CardType cardType, Rarity rarity, int currentAmount, int changeAmount, ResourceInfo resourceInfo);

/// <summary>Asks for the popup that turns wild cards into cards of this hero.</summary>
public readonly record struct OpenUniversalCardPopupSignal(SoldierInfo info);
