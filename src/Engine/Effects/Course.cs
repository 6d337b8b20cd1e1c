namespace Sproutmere.Engine;

/// <summary>
/// A value on its way through a particle's life: "0 > 1.2 @ 0.3 > 1". The values follow each other evenly but for those that name
/// their share of the life. The way is smooth and never leads beyond the values.
/// </summary>
public sealed class Course
{
    private const int Steps = 32;

    private readonly float[] _table = new float[Steps + 1];

    private Course(IReadOnlyList<(float Share, float Value)> stops)
    {
        for (var i = 0; i <= Steps; i++)
            _table[i] = Read(stops, (float)i / Steps);
    }

    public static Course Parse(string text)
    {
        var words = text.Split('>');
        var stops = new List<(float Share, float Value)>();
        for (var i = 0; i < words.Length; i++)
        {
            var parts = words[i].Split('@');
            var share = parts.Length > 1 ? Scatter.Number(parts[1]) : (float)i / Math.Max(1, words.Length - 1);
            stops.Add((share, Scatter.Number(parts[0])));
            if (i > 0 && stops[i].Share <= stops[i - 1].Share)
                throw new FormatException($"'{words[i].Trim()}' doesn't come after '{words[i - 1].Trim()}'.");
        }

        return new(stops);
    }

    public float At(float share)
    {
        var place = Math.Clamp(share, 0, 1) * Steps;
        var step = Math.Min((int)place, Steps - 1);
        return _table[step] + (_table[step + 1] - _table[step]) * (place - step);
    }

    private static float Read(IReadOnlyList<(float Share, float Value)> stops, float share)
    {
        var next = 0;
        while (next < stops.Count && stops[next].Share < share)
            next++;
        if (next == 0 || next == stops.Count)
            return stops[Math.Min(next, stops.Count - 1)].Value;

        // A cubic between two stops, flat where the way turns back.
        var (from, to) = (stops[next - 1], stops[next]);
        var length = to.Share - from.Share;
        var way = (share - from.Share) / length;
        var (slopeFrom, slopeTo) = (Slope(stops, next - 1) * length, Slope(stops, next) * length);
        var rest = 1 - way;
        return (1 + 2 * way) * rest * rest * from.Value + way * rest * rest * slopeFrom
            + way * way * (3 - 2 * way) * to.Value - way * way * rest * slopeTo;
    }

    private static float Slope(IReadOnlyList<(float Share, float Value)> stops, int at)
    {
        if (stops.Count == 1)
            return 0;

        var before = Rise(stops, Math.Max(at, 1));
        var after = Rise(stops, Math.Min(at + 1, stops.Count - 1));
        return before * after <= 0 ? 0 : 2 * before * after / (before + after);
    }

    private static float Rise(IReadOnlyList<(float Share, float Value)> stops, int to) =>
        (stops[to].Value - stops[to - 1].Value) / (stops[to].Share - stops[to - 1].Share);
}
