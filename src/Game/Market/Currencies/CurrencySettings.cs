namespace TobHelper;

/// <summary>How currencies look, on counters and within texts.</summary>
public sealed record CurrencySettings
{
    // Texts show these as <sprite=N>.
    public const int TOOL_TOKEN_ATLAS_INDEX = 0;
    public const int SEED_TOKEN_ATLAS_INDEX = 1;
    public const int ADS_ATLAS_INDEX = 2;
    public const int GEM_ATLAS_INDEX = 3;
    public const int ARTIFACT_KEY_ATLAS_INDEX = 8;

    /// <summary>Skip-its have no picture within texts.</summary>
    public const int SKIP_IT_ATLAS_INDEX = -1;

    private static readonly List<CurrencyResources> Currencies =
    [
        new(CurrencyType.Coin, "coin", 4, "#FFB41F"),
        new(CurrencyType.SkipIts, "skip-it", SKIP_IT_ATLAS_INDEX, "#FF8E75"),
        new(CurrencyType.SeedToken, "seed-token", SEED_TOKEN_ATLAS_INDEX, "#7FD13F"),
        new(CurrencyType.Tool, "tool", TOOL_TOKEN_ATLAS_INDEX, "#6F8FB0"),
        new(CurrencyType.Gem, "gem", GEM_ATLAS_INDEX, "#3CB4F2"),
        new(CurrencyType.ArtifactKey, "artifact-key", ARTIFACT_KEY_ATLAS_INDEX, "#FFB41F"),
        new(CurrencyType.BoardToken, "board-token", 5, "#A14FE8"),
        new(CurrencyType.RuneKey, "rune-key", 6, "#A14FE8"),
        new(CurrencyType.Fertilizer, "fertilizer", 7, "#8C5238"),
        new(CurrencyType.DefenseCoin, "defense-coin", 9, "#FFB41F"),
        new(CurrencyType.DefenseDiamond, "defense-diamond", 10, "#3CB4F2"),
    ];

    /// <summary>What texts can show: &lt;sprite=3&gt; is a gem.</summary>
    public static IReadOnlyDictionary<string, Picture> TextPictures { get; } = new Dictionary<string, Picture>(
        from currency in Currencies
        where currency.atlasIndex >= 0
        select KeyValuePair.Create($"{currency.atlasIndex}", currency.Icon))
    {
        [$"{ADS_ATLAS_INDEX}"] = Art.Get("icons/ad"),
    };

    public CurrencyResources Get(CurrencyType type) => Currencies.Find(currency => currency.Type == type);

    public List<CurrencyResources> GetList() => [.. Currencies];
}

/// <param name="atlasIndex">The number of its picture within texts.</param>
public sealed record CurrencyResources(CurrencyType Type, string name, int atlasIndex, string tone)
{
    public Picture Icon => Art.Get($"icons/{name}");

    /// <summary>For large amounts.</summary>
    public Picture multipleIcon => Variant("heap");

    /// <summary>For unlimited currencies.</summary>
    public Picture limitlessIcon => Variant("unlimited");

    public Color color => Color.Parse(tone);

    private Picture Variant(string kind) => Art.Exists($"icons/{name}-{kind}") ? Art.Get($"icons/{name}-{kind}") : Icon;
}
