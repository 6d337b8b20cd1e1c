namespace Sproutmere;

/// <summary>Lets the tiles of a picture run on for ever, even while the game is paused.</summary>
/// <param name="speed">Pictures a second.</param>
public sealed class UIStripeScroller(Vector2 speed) : Component
{
    protected override void OnUpdate() => Object.Get<Image>().TileShift += speed * Loop.Time.UnscaledDelta;
}
