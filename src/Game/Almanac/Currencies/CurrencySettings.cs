using static TobHelper.LocalizationKey;

namespace TobHelper;

/// <summary>What currencies are called and how they look, on counters and within texts.</summary>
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
        new(CurrencyType.Coin, coins, "coin", 4, "#FFB41F", Rarity.Legendary),
        new(CurrencyType.SkipIts, skip_it, "skip-it", SKIP_IT_ATLAS_INDEX, "#FF8E75", Rarity.Rare, skip_its_info),
        new(CurrencyType.SeedToken, currency_seed_token, "seed-token", SEED_TOKEN_ATLAS_INDEX, "#7FD13F", Rarity.Uncommon, seed_token_info),
        new(CurrencyType.Tool, currency_tool, "tool", TOOL_TOKEN_ATLAS_INDEX, "#6F8FB0", Rarity.Common, tool_info),
        new(CurrencyType.Gem, gems, "gem", GEM_ATLAS_INDEX, "#3CB4F2", Rarity.Epic, gem_info),
        new(CurrencyType.ArtifactKey, artifact_key, "artifact-key", ARTIFACT_KEY_ATLAS_INDEX, "#FFB41F", Rarity.Legendary, artifact_key_info),
        new(CurrencyType.BoardToken, board_token, "board-token", 5, "#A14FE8", Rarity.Epic, board_token_info),
        new(CurrencyType.RuneKey, rune_key, "rune-key", 6, "#A14FE8", Rarity.Epic),
        new(CurrencyType.Fertilizer, fertilizer, "fertilizer", 7, "#8C5238", Rarity.Rare, fertilize_info),
        new(CurrencyType.DefenseCoin, defense_coin, "defense-coin", 9, "#FFB41F", Rarity.Rare),
        new(CurrencyType.DefenseDiamond, defense_diamond, "defense-diamond", 10, "#3CB4F2", Rarity.Rare),
    ];

    /// <summary>What texts can show: &lt;sprite=3&gt; is a gem.</summary>
    public static IReadOnlyDictionary<string, Picture> TextPictures { get; } = new Dictionary<string, Picture>(
        from currency in Currencies
        where currency.atlasIndex >= 0
        select KeyValuePair.Create($"{currency.atlasIndex}", currency.Icon))
    {
        [$"{ADS_ATLAS_INDEX}"] = Art.Get("icons/ad"),
    };

    public static CurrencyResources Of(CurrencyType type) => Currencies.Find(currency => currency.Type == type);

    public CurrencyResources Get(CurrencyType type) => Of(type);

    public List<CurrencyResources> GetList() => [.. Currencies];

    internal static IEnumerable<ContentFault> FindFaults() =>
        from type in Enum.GetValues<CurrencyType>()
        where type != CurrencyType.Undefined && (Of(type) is not { } currency || !Art.Exists($"icons/{currency.name}"))
        select new ContentFault("art/icons", $"{type}", $"This currency lacks its picture, or its line in {nameof(CurrencySettings)}.");
}

/// <param name="atlasIndex">The number of its picture within texts.</param>
/// <param name="rarity">The colour of the tile on which it is shown as a reward.</param>
/// <param name="info">What it is good for, if that has to be said.</param>
public sealed record CurrencyResources(
    CurrencyType Type, LocalizationKey title, string name, int atlasIndex, string tone, Rarity rarity, LocalizationKey info = undefined)
{
    /// <summary>What it is good for, or nothing.</summary>
    public string Use => info == undefined ? "" : LocalizationService.Get(info);

    public Picture Icon => Art.Get($"icons/{name}");

    /// <summary>For large amounts.</summary>
    public Picture multipleIcon => Variant("heap");

    /// <summary>For unlimited currencies.</summary>
    public Picture limitlessIcon => Variant("unlimited");

    public Color color => Color.Parse(tone);

    private Picture Variant(string kind) => Art.Exists($"icons/{name}-{kind}") ? Art.Get($"icons/{name}-{kind}") : Icon;
}
