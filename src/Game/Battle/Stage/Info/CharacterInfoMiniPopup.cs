namespace Sproutmere;

/// <summary>Shows the card of the hero that a plant sends out.</summary>
public readonly record struct ShowCharacterInfoMiniPopupSignal(PlaceableSettings Settings, Action OnHide);

public readonly record struct HideCharacterInfoMiniPopupSignal;
