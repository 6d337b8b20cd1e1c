namespace Sproutmere;

/// <summary>The player has taken something in hand.</summary>
public readonly record struct PlaceableActivatedSignal(Placeable placeable);

/// <summary>The player's hand is empty again, whether the thing was placed or not.</summary>
public readonly record struct PlaceableDroppedSignal;

/// <summary>Asks for an explanation why two plants did not merge.</summary>
/// <param name="isSameType">True if they are different heroes, false if only their levels differ.</param>
public readonly record struct MergeInfoSignal(bool isSameType);
