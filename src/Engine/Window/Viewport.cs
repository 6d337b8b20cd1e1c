using System.Numerics;

namespace Sproutmere.Engine;

/// <summary>
/// How the game's one screen lies in a picture of any size: as large as fits, in the middle.
/// Pixels are counted from the upper left corner, screen units from the lower left one.
/// </summary>
public readonly record struct Viewport(int PixelWidth, int PixelHeight)
{
    public float PixelsPerUnit => MathF.Min(PixelWidth / Screen.Width, PixelHeight / Screen.Height);

    /// <summary>The whole picture in screen units: the screen with what is left beside it, or above and below.</summary>
    public Box Whole
    {
        get
        {
            var corner = ToUnits(new(0, PixelHeight));
            return new(corner.X, corner.Y, PixelWidth / PixelsPerUnit, PixelHeight / PixelsPerUnit);
        }
    }

    public Matrix3x2 ToPixels
    {
        get
        {
            // The screen begins at a whole pixel, or pictures in their natural size would blur.
            var left = MathF.Floor((PixelWidth - Screen.Width * PixelsPerUnit) / 2);
            var top = MathF.Floor((PixelHeight - Screen.Height * PixelsPerUnit) / 2);
            return new(PixelsPerUnit, 0, 0, -PixelsPerUnit, left, PixelHeight - top);
        }
    }

    public Vector2 ToUnits(Vector2 pixel)
    {
        var toPixels = ToPixels;
        return new((pixel.X - toPixels.M31) / toPixels.M11, (pixel.Y - toPixels.M32) / toPixels.M22);
    }
}
