namespace Sproutmere;

/// <summary>A perk works from now on.</summary>
public readonly record struct PerkActivatedSignal(PerkData Perk);

/// <param name="RerollCount">Within one offer, with this one.</param>
public readonly record struct PerksRerolledSignal(int RerollCount);

/// <summary>Lets the player choose a perk. Bubbles make room for it.</summary>
/// <param name="OnHide">Runs when that is done; may be none.</param>
public readonly record struct ShowPerkSelectionPopupSignal(Action OnHide = null) : IHideInfoSignal;
