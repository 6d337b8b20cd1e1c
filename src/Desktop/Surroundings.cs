using System.Numerics;
using Sproutmere.Engine;

namespace Sproutmere.Desktop;

/// <summary>The farm around the game's screen, for windows of another shape. It lies in the shade, so that the game shines.</summary>
public static class Surroundings
{
    private const float FadeSeconds = 0.8f;
    private const float LineWidth = 8;
    private static readonly Color Ink = Color.Parse("#3A1F2E");
    private static readonly Color Shade = Color.Parse("#2A1230").WithAlpha(0.3f);

    // From the back to the front, in screen units. The widest desktops show all of it.
    private static readonly (Picture Picture, Matrix3x2 Place)[] Things =
    [
        At("cloud", -330, 1640, 1.3f), At("cloud", -980, 1480, 0.9f), At("cloud", -1530, 1700, 1.2f),
        At("cloud", 1330, 1500, 1), At("cloud", 1900, 1690, 1.4f), At("cloud", 2480, 1460, 1),
        At("fir", -1580, 905, 1), At("fir", -1440, 900, 0.8f), At("fir", -1010, 915, 0.8f), At("tree", -850, 905, 0.9f),
        At("bush", -700, 895, 0.8f), At("tree", -130, 925, 0.8f), At("bush", -240, 915, 0.7f),
        At("tree", 1260, 920, 0.9f), At("fir", 1390, 910, 0.8f), At("bush", 1840, 885, 0.8f), At("tree", 2010, 880, 1),
        At("bush", 2380, 880, 0.8f), At("tree", 2550, 890, 0.9f),
        (Art.Get("board/farm-base"), Place(-480, 800, 1.2f)), At("hay", -230, 740, 1),
        .. Row("wheat", 4, 1240, 130, 740, 1),
        .. Row("fence", 13, -100, -240, 560, 1.2f), .. Row("fence", 13, 1180, 240, 560, 1.2f),
        At("old-tree", -1480, 270, 1.6f), At("apple-tree", -760, 300, 1.8f), At("baskets", -480, 250, 1.2f),
        At("beehive", 1330, 270, 1.4f), At("cherry-tree", 1860, 260, 1.8f), At("log", 2450, 290, 1.4f),
        At("flowers", -180, 330, 1.3f), At("flowers", -330, 90, 1.6f), At("flowers", -1130, 120, 1.6f),
        At("flowers", 1560, 350, 1.3f), At("flowers", 1520, 110, 1.6f), At("flowers", 2240, 180, 1.6f), At("bush", 1250, 40, 1.6f),
    ];

    /// <summary>Appears within the first second of the game.</summary>
    /// <param name="sky">The light that lies over all of it.</param>
    public static void Draw(Painter painter, Box window, Color sky, double gameSeconds)
    {
        var (left, right) = (-window.X, window.Right - Screen.Width);
        var (below, above) = (-window.Y, window.Top - Screen.Height);
        painter.Alpha = (float)Math.Min(1, gameSeconds / FadeSeconds);
        if (right > LineWidth)
        {
            foreach (var (picture, place) in Things)
                painter.Draw(picture, place);
            Cover(new(window.X, window.Y, left, window.Height));
            Cover(new(Screen.Width, window.Y, right, window.Height));
        }
        else if (above > LineWidth)
        {
            Cover(new(window.X, window.Y, window.Width, below));
            Cover(new(window.X, Screen.Height, window.Width, above));
        }

        // Half of it lies under the screen. It also fills what is too narrow for a landscape.
        painter.DrawBox(Screen.Box, Ink, Matrix3x2.Identity, lineWidth: 2 * LineWidth);
        painter.Alpha = 1;

        void Cover(Box side)
        {
            painter.DrawBox(side, sky, Matrix3x2.Identity);
            painter.DrawBox(side, Shade, Matrix3x2.Identity);
        }
    }

    private static IEnumerable<(Picture, Matrix3x2)> Row(string prop, int count, float x, float step, float y, float scale) =>
        Enumerable.Range(0, count).Select(i => At(prop, x + i * step, y, scale));

    private static (Picture, Matrix3x2) At(string prop, float x, float y, float scale) =>
        (Art.Get("board/prop-" + prop), Place(x, y, scale));

    private static Matrix3x2 Place(float x, float y, float scale) =>
        Matrix3x2.CreateScale(scale) * Matrix3x2.CreateTranslation(x, y);
}
