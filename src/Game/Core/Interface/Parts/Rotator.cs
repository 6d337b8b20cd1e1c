namespace Sproutmere;

/// <summary>Turns its object for ever, even while the game is paused.</summary>
public sealed class Rotator(float degreesPerSecond) : Component
{
    protected override void OnUpdate() => Transform.LocalRotation += degreesPerSecond * Loop.Time.UnscaledDelta;
}

partial class Ui
{
    /// <summary>Turning rays behind something precious, yellow or in another colour.</summary>
    public static Image Rays(float size, Color color = default)
    {
        var rays = Image("ui/rays").Size(size).Also(new Rotator(12));
        if (color != default)
            (rays.Flash, rays.Alpha) = (color.WithAlpha(1), color.A);
        return rays;
    }
}
