namespace Sproutmere.LuckyDefense;

/// <summary>The more damage, the larger and warmer its number.</summary>
internal static class DamageStyles
{
    private static readonly (float LeastDamage, TextStyle Style)[] Styles =
    [
        (250, TextStyle.Label with { Size = 62, Fill = TextFill.Vertical(Color.Parse("#FFF07A"), Color.Parse("#FF8A1F")) }),
        (60, TextStyle.Label with { Size = 46, Fill = Color.Parse("#FFF07A") }),
        (0, TextStyle.Label with { Size = 36 }),
    ];

    public static TextStyle Of(float damage) => Array.Find(Styles, style => damage >= style.LeastDamage).Style;
}
