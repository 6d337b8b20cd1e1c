using System.Numerics;

namespace Sproutmere.Engine;

/// <summary>What holds for a part of the interface and all below it.</summary>
public sealed class Group : Visual
{
    private const float Overhang = 200; // units that parts may reach out of the group's rectangle

    private float _outerAlpha;

    public float Alpha { get; set; } = 1;

    /// <summary>
    /// Fades all as one picture, so that nothing shines through that was hidden. Without it, each part fades on its own:
    /// much faster, and right where the parts stand beside each other.
    /// </summary>
    public bool FadesAsOne { get; set; } = true;

    /// <summary>Without it, the buttons below can't be pressed.</summary>
    public bool Interactable { get; set; } = true;

    /// <summary>Without it, the pointer reaches what lies behind, also through what can't be seen.</summary>
    public bool BlocksPointer { get; set; } = true;

    internal override bool IsFrame => true;

    internal override bool LetsPointerIn(Vector2 worldPoint) => BlocksPointer;

    internal override bool IsHidden => Alpha <= 0;

    public override void Draw(Painter painter)
    {
        _outerAlpha = painter.Alpha;
        painter.Alpha *= Alpha;
        if (Alpha < 1 && FadesAsOne)
            painter.BeginLayer(Rect.Box.Grown(Overhang), Rect.ToWorld);
    }

    public override void DrawAfterChildren(Painter painter)
    {
        if (Alpha < 1 && FadesAsOne)
            painter.EndLayer();
        painter.Alpha = _outerAlpha;
    }
}
