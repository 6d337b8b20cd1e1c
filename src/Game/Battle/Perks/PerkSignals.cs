namespace Sproutmere;

/// <summary>A perk was applied.</summary>
public readonly record struct PerkActivatedSignal(PerkData Perk);

/// <param name="RerollCount">Within one offer, with this one.</param>
public readonly record struct PerksRerolledSignal(int RerollCount);

/// <summary>Opens the choice of perks. Info bubbles close for it.</summary>
/// <param name="OnHide">Runs when the choice is made; may be null.</param>
public readonly record struct ShowPerkSelectionPopupSignal(Action OnHide = null) : IHideInfoSignal;
