namespace TobHelper;

/// <summary>
/// Lets the tiles of a picture drift in game time, from their first place whenever they appear. They move by whole units: so a
/// screen on which nothing else happens stands still most of the time.
/// </summary>
/// <param name="speed">Units a second.</param>
public sealed class UIGlider(Vector2 speed) : Component
{
    private Vector2 _current;

    protected override void OnEnabled() => Show(Vector2.Zero);

    protected override void OnUpdate() => Show(_current + speed * Loop.Time.Delta);

    private void Show(Vector2 current)
    {
        _current = current;
        var image = Object.Get<Image>();
        image.TileShift = new Vector2(MathF.Round(current.X), MathF.Round(current.Y)) / image.Picture.Size;
    }
}
