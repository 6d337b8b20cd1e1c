namespace Sproutmere;

/// <summary>The player has chosen a perk, and it was applied. Those of a continued battle come back without it.</summary>
public readonly record struct PerkActivatedSignal(PerkData Perk);

/// <param name="RerollCount">Within one offer, with this one.</param>
public readonly record struct PerksRerolledSignal(int RerollCount);

/// <summary>Opens the choice of perks. Info bubbles close for it.</summary>
/// <param name="OnHide">Runs when the choice is made; may be null.</param>
public readonly record struct ShowPerkSelectionPopupSignal(Action OnHide = null) : IHideInfoSignal;
