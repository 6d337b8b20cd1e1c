/*
 * Reads the diamond outfit from a rig entry once, then draws its pictures over a figure. Rig calls
 * Draw after the body, when Pose.Place has already set the places that worn pieces follow. The
 * sparkles depend only on the seconds passed in, so nothing is kept between frames.
 */
using System.Numerics;

namespace Sproutmere.Engine;

/// <summary>What heroes of the highest levels wear: other gloves, boots and ring, a gem, and sparkles around them.</summary>
internal sealed class Diamond
{
    private const float SparkleSeconds = 0.5f; // one after the other
    private const float RestSeconds = 1;

    private readonly (string Slot, Picture Picture, Matrix3x2 Place)[] _worn;
    private readonly (float X, float ShareOfHeight)[] _sparkles;
    private readonly Picture _sparkle;

    public Diamond(Entry entry)
    {
        Swaps = entry["swap"].Fields.ToDictionary(swap => swap.Name, swap => swap.Text);
        Ring = Cast.PictureNamed(entry["ring"].Text);
        _sparkle = Cast.PictureNamed(entry["sparkle"].Text);
        _sparkles = [.. entry["sparkles"].Items.Select(place => (place[0].Number, place[1].Number))];
        // The sign of y is turned, as Motion does for its y tracks.
        _worn =
        [
            .. entry["worn"].Items.Select(item => (
                item["at"].Text,
                Cast.PictureNamed(item["part"].Text),
                Matrix3x2.CreateTranslation(item["x"].Number, -item["y"].Number))),
        ];
    }

    /// <summary>The part to draw wherever a figure has another.</summary>
    public IReadOnlyDictionary<string, string> Swaps { get; }

    public Picture Ring { get; }

    /// <summary>Draws what lies over the figure.</summary>
    public void Draw(
        Painter painter, Character character, Picture?[] pictures, Pose pose, in Matrix3x2 figure, in Look look, float seconds)
    {
        foreach (var (slot, picture, place) in _worn)
        {
            // A piece stays off when the character lacks its slot or the part there is hidden.
            if (character.PartAt(slot) is >= 0 and var part && pictures[part] != null)
                painter.Draw(picture, place * pose[part], look);
        }

        // With 4 sparkles a round lasts 3 seconds: 4.3 seconds leave 1.3, so time is 2.6 and the
        // third sparkle has sin(0.6π), about 0.95 of its size. From 4 on comes the rest.
        var time = seconds % (_sparkles.Length * SparkleSeconds + RestSeconds) / SparkleSeconds;
        if (time >= _sparkles.Length)
            return;

        var (x, shareOfHeight) = _sparkles[(int)time];
        var size = MathF.Sin(time % 1 * MathF.PI);
        painter.Draw(_sparkle, new Matrix3x2(size, 0, 0, size, x, shareOfHeight * character.Height) * figure);
    }
}
