using System.Numerics;
using Sproutmere.Engine;

namespace Sproutmere.Desktop;

/// <summary>The farm beside the game's screen, for windows wider than that. It lies in the shade, so that the game shines.</summary>
public static class Surroundings
{
    private const float FadeSeconds = 0.8f;
    private const float LineWidth = 8;
    private static readonly Color Ink = Color.Parse("#3A1F2E");
    private static readonly Color Shade = Color.Parse("#2A1230").WithAlpha(0.3f);

    // From the back to the front, in screen units.
    private static readonly (Picture Picture, Matrix3x2 Place)[] Things =
    [
        At("prop-cloud", -330, 1640, 1.3f), At("prop-cloud", -980, 1480, 0.9f), At("prop-cloud", -1530, 1700, 1.2f),
        At("prop-cloud", 1330, 1500, 1), At("prop-cloud", 1900, 1690, 1.4f), At("prop-cloud", 2480, 1460, 1),
        At("prop-fir", -1580, 905, 1), At("prop-fir", -1440, 900, 0.8f),
        At("prop-fir", -1010, 915, 0.8f), At("prop-tree", -850, 905, 0.9f), At("prop-bush", -700, 895, 0.8f),
        At("prop-tree", -130, 925, 0.8f), At("prop-bush", -240, 915, 0.7f),
        At("prop-tree", 1260, 920, 0.9f), At("prop-fir", 1390, 910, 0.8f), At("prop-bush", 1840, 885, 0.8f), At("prop-tree", 2010, 880, 1),
        At("prop-bush", 2380, 880, 0.8f), At("prop-tree", 2550, 890, 0.9f),
        At("farm-base", -480, 800, 1.2f), At("prop-hay", -230, 740, 1),
        At("prop-wheat", 1240, 740, 1), At("prop-wheat", 1370, 750, 1), At("prop-wheat", 1500, 745, 1), At("prop-wheat", 1630, 735, 1),
        .. Fence(-100, -240), .. Fence(1180, 240),
        At("prop-old-tree", -1480, 270, 1.6f), At("prop-baskets", -480, 250, 1.2f), At("prop-apple-tree", -760, 300, 1.8f),
        At("prop-beehive", 1330, 270, 1.4f), At("prop-cherry-tree", 1860, 260, 1.8f), At("prop-log", 2450, 290, 1.4f),
        At("prop-flowers", -180, 330, 1.3f), At("prop-flowers", 1560, 350, 1.3f), At("prop-flowers", 2240, 180, 1.6f),
        At("prop-flowers", -330, 90, 1.6f), At("prop-flowers", -1130, 120, 1.6f), At("prop-flowers", 1520, 110, 1.6f),
        At("prop-bush", 1250, 40, 1.6f),
    ];

    /// <summary>Appears within the first second of the game.</summary>
    public static void Draw(Painter painter, Box window, double gameSeconds)
    {
        painter.Alpha = (float)Math.Min(1, gameSeconds / FadeSeconds);
        if (window.Width > Screen.Width + LineWidth)
        {
            foreach (var (picture, place) in Things)
                painter.Draw(picture, place);

            var (left, right) = (window with { Width = -window.X }, window with { X = Screen.Width, Width = window.Right - Screen.Width });
            painter.DrawBox(left, Shade, Matrix3x2.Identity);
            painter.DrawBox(right, Shade, Matrix3x2.Identity);
        }
        else if (window.Height > Screen.Height + LineWidth)
        {
            var (below, above) = (window with { Height = -window.Y }, window with { Y = Screen.Height, Height = window.Top - Screen.Height });
            painter.DrawBox(below, Shade, Matrix3x2.Identity);
            painter.DrawBox(above, Shade, Matrix3x2.Identity);
        }

        painter.DrawBox(Screen.Box, Ink, Matrix3x2.Identity, lineWidth: 2 * LineWidth); // half of it goes under the screen
        painter.Alpha = 1;
    }

    private static IEnumerable<(Picture, Matrix3x2)> Fence(float start, float step) =>
        Enumerable.Range(0, 7).Select(i => At("prop-fence", start + i * step, 560, 1.2f));

    private static (Picture, Matrix3x2) At(string picture, float x, float y, float scale) =>
        (Art.Get("board/" + picture), Matrix3x2.CreateScale(scale) * Matrix3x2.CreateTranslation(x, y));
}
