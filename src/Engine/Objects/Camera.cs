using System.Numerics;

namespace Sproutmere.Engine;

/// <summary>Looks at the world from the front. Its object's place is the middle of the picture.</summary>
public sealed class Camera : Component
{
    /// <summary>Half the height of what is seen, in world units.</summary>
    public float Size { get; set; } = Screen.Height / 2;

    /// <summary>Added to the place for a moment: shaking.</summary>
    public Vector2 Shift { get; set; }

    /// <summary>Screen units of one world unit.</summary>
    public float Zoom => Screen.Height / (2 * Size);

    /// <summary>Turns world points into screen points.</summary>
    public Matrix3x2 View =>
        Matrix3x2.CreateTranslation(-Transform.Point - Shift)
        * Matrix3x2.CreateRotation(-Transform.Rotation * MathF.PI / 180)
        * Matrix3x2.CreateScale(Zoom)
        * Matrix3x2.CreateTranslation(Screen.Centre);

    public Vector2 ToScreen(Vector2 worldPoint) => Vector2.Transform(worldPoint, View);

    public Vector2 ToWorld(Vector2 screenPoint)
    {
        Matrix3x2.Invert(View, out var back);
        return Vector2.Transform(screenPoint, back);
    }

    protected override void OnEnabled() => Loop.Display.Camera = this;

    protected override void OnDisabled()
    {
        if (Loop.Display.Camera == this)
            Loop.Display.Camera = null;
    }
}

/// <summary>The one screen that the game knows. The window shows it at any size.</summary>
public static class Screen
{
    public const float Width = 1080;
    public const float Height = 1920;
    public static readonly Vector2 Size = new(Width, Height);
    public static readonly Vector2 Centre = Size / 2;
    public static readonly Box Box = new(0, 0, Width, Height);
}
