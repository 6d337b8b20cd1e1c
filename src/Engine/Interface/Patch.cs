namespace Sproutmere.Engine;

/// <summary>Fills its rectangle with a colour: a line, a shadow over what is locked.</summary>
public sealed class Patch : Visual
{
    public Color Color { get; set; }

    /// <summary>Radius of the corners.</summary>
    public float Corner { get; set; }

    public override void Draw(Painter painter) => painter.DrawBox(Rect.Box, Color, Rect.ToWorld, Corner);
}
