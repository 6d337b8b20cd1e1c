namespace Sproutmere;

/// <inheritdoc cref="SoldierUnlockedSignal"/>
public readonly record struct SprinklerUnlockedSignal(SprinklerType type, ResourceInfo resourceInfo);

/// <inheritdoc cref="SoldierUpgradedSignal"/>
public readonly record struct SprinklerUpgradedSignal(SprinklerType type, int level, string reference);

/// <inheritdoc cref="ShowCharacterInfoPopupSignal"/>
public readonly record struct ShowSprinklerInfoPopupSignal(SprinklerInfo Info, Action OnHide = null);
