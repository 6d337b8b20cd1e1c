namespace Sproutmere.Engine;

/// <summary>
/// The colours that particles take on one after the other: "#FFF07A > #FF8A1F". Of several such ways, parted by commas,
/// each particle goes one: "#F0316B, #FFA81F, #2F98F0".
/// </summary>
public sealed class Tones
{
    private const int Steps = 16;

    private readonly Color[][] _tables;

    private Tones(Color[][] tables) => _tables = tables;

    internal int Count => _tables.Length;

    public static Tones Parse(string text) =>
        new([.. text.Split(',').Select(way => Blend([.. way.Split('>').Select(color => Color.Parse(color.Trim()))]))]);

    internal Color At(int tone, float share) => _tables[tone][(int)(Math.Clamp(share, 0, 1) * Steps)];

    private static Color[] Blend(Color[] colors)
    {
        var table = new Color[Steps + 1];
        for (var i = 0; i <= Steps; i++)
        {
            var place = (float)i / Steps * (colors.Length - 1);
            var color = Math.Min((int)place, Math.Max(0, colors.Length - 2));
            table[i] = Color.Mix(colors[color], colors[Math.Min(color + 1, colors.Length - 1)], place - color);
        }

        return table;
    }
}
