namespace Sproutmere;

/// <summary>The colours of the words that stand between tags such as &lt;damage&gt;. Every label knows these tags.</summary>
public sealed record TextEffectColorRepository
{
    public static TextEffectColorRepository Read() => Settings.Read<TextEffectColorRepository>("text-colors");

    public IReadOnlyDictionary<string, Color> EffectColors { get; init; } = new Dictionary<string, Color>(StringComparer.OrdinalIgnoreCase)
    {
        ["damage"] = Color.Parse("#D63230"),
        ["burning"] = Color.Parse("#D4480F"),
        ["poison"] = Color.Parse("#5F7A12"),
        ["slow"] = Color.Parse("#1763B0"),
        ["freeze"] = Color.Parse("#1283B8"),
        ["stun"] = Color.Parse("#C2540A"),
        ["knockback"] = Color.Parse("#8E3FD5"),
        ["heal"] = Color.Parse("#2B8124"),
        ["shield"] = Color.Parse("#5E7694"),
        ["upgrade"] = Color.Parse("#2B8124"),
        ["colorful"] = Color.Parse("#C2540A"),
        ["unlock"] = Color.Parse("#2B8124"),
    };

    /// <summary>Replaces such tags by a colour of their own.</summary>
    public static string ProcessEffectText(string input, string tag, Color color) => input
        .Replace($"<{tag}>", $"<color={color}>", StringComparison.OrdinalIgnoreCase)
        .Replace($"</{tag}>", "</color>", StringComparison.OrdinalIgnoreCase);
}
