namespace Sproutmere;

/// <param name="resourceInfo">How the player got the hero.</param>
public readonly record struct SoldierUnlockedSignal(SoldierType type, ResourceInfo resourceInfo);

/// <param name="level">The new one.</param>
/// <param name="reference">Who asked for the upgrade.</param>
public readonly record struct SoldierUpgradedSignal(SoldierType type, int level, string reference);

/// <summary>The player lacks the seed tokens for an upgrade and may be offered some for gems.</summary>
/// <param name="requiredSeedToken">The whole price of the upgrade.</param>
public readonly record struct OpenConversionPopupSignal(int characterLevel, float requiredSeedToken, Rarity rarity);

/// <summary>Asks for the popup that tells everything about a hero.</summary>
/// <param name="OnHide">May be none.</param>
public readonly record struct ShowCharacterInfoPopupSignal(SoldierInfo Info, Action OnHide = null);
