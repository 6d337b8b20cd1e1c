using Sproutmere.Engine;

namespace Sproutmere.Workbench;

/// <summary>Finds what a player would notice at once: texts that don't fit, and missing pictures.</summary>
public static class ScreenFaults
{
    private const float Tolerance = 4; // units that nobody sees

    public static IEnumerable<string> Find(GameLoop loop)
    {
        foreach (var canvas in loop.Display.Canvases)
        {
            foreach (var label in canvas.Object.FindAll<Label>())
            {
                if (label.IsActive && label.Text != "" && (IsTooLarge(label) || IsOffScreen(label)))
                    yield return $"This text does not fit: {label.Text}";
            }

            foreach (var image in canvas.Object.FindAll<Image>())
            {
                if (image.Picture is { Name: not "drawn" } picture && !Art.Exists(picture.Name))
                    yield return $"There is no picture {picture.Name}.";
            }
        }
    }

    private static bool IsTooLarge(Label label)
    {
        var (text, room) = (label.TextBox, label.Rect.Size - label.Padding.Size);
        var isHigh = label.Style.Wrap && text.Height > room.Y + label.Style.Size / 2;
        return text.Width > room.X + Tolerance || isHigh;
    }

    // What lies in a list can be scrolled to.
    private static bool IsOffScreen(Label label)
    {
        var box = UiRect.Surround(label.TextBox, label.Rect.ToWorld);
        return (box.X < -Tolerance || box.Right > Screen.Width + Tolerance) && label.Object.FindAbove<Clip>() == null;
    }
}
