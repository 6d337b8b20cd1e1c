using System.Numerics;

namespace Sproutmere.Engine;

/// <summary>Cuts off what reaches out of the rectangle, for the eye and for the pointer.</summary>
public sealed class Clip : Visual
{
    /// <summary>Radius of the corners. Round ones are drawn more slowly.</summary>
    public float Corner { get; set; }

    internal override bool IsFrame => true;

    internal override bool LetsPointerIn(Vector2 worldPoint) => Rect.Contains(worldPoint);

    public override void Draw(Painter painter) => painter.BeginClip(Rect.Box, Rect.ToWorld, Corner);

    public override void DrawAfterChildren(Painter painter) => painter.EndClip();
}
