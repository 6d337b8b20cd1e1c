namespace Sproutmere;

/// <summary>A speech bubble over the screen, as high as its text, whose tail points at something.</summary>
public sealed class Bubble(Column body, Image tail) : Component
{
    private const float Margin = 24; // to the edges of the screen
    private const float Distance = 36; // from the point to the tip
    private const float TailHeight = 44; // what is seen of it
    private const float Corner = 40;

    /// <summary>Places the bubble below a point in the upper half of the screen, otherwise above it.</summary>
    /// <param name="isAbove">Places it above the point in any case.</param>
    public void PointAt(Vector2 screenPoint, bool isAbove = false)
    {
        // Closer to the middle of the screen there is more room.
        var width = body.Rect.Width;
        var middle = float.Lerp(screenPoint.X, Screen.Width / 2, 0.5f);
        var left = Math.Clamp(middle - width / 2, Margin, Screen.Width - Margin - width);
        var tailLeft = Math.Clamp(screenPoint.X - left - tail.Rect.Width / 2, Corner, width - Corner - tail.Rect.Width);
        if (screenPoint.Y > Screen.Height / 2 && !isAbove)
        {
            body.At(left: left, top: Screen.Height - screenPoint.Y + Distance + TailHeight);
            tail.At(left: tailLeft, top: -47);
            tail.Transform.LocalScale = new(1, -1);
        }
        else
        {
            body.At(left: left, bottom: screenPoint.Y + Distance + TailHeight);
            tail.At(left: tailLeft, bottom: -41);
            tail.Transform.LocalScale = Vector2.One;
        }
    }
}
