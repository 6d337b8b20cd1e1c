namespace Sproutmere;

/// <summary>A look of a hero.</summary>
public sealed record VariantInfo
{
    public SoldierType Type { get; init; }
    public LocalizationKey title { get; init; }

    /// <summary>The figure of content/art/rig.</summary>
    [RowKey] public string path { get; init; }

    /// <summary>The same for single merge ranks in the battle, from the first one. Where it is empty, <see cref="path"/> holds.</summary>
    public IReadOnlyList<string> variantPaths { get; init; } = [];

    /// <summary>Replace the hero's own projectiles: one for every three merge ranks, the last for all others.</summary>
    public IReadOnlyList<string> projectiles { get; init; } = [];

    /// <summary>A picture that frames its large cards in place of that of the hero's rarity.</summary>
    public string cardBigOverride { get; init; } = "";

    /// <summary>The same for small cards.</summary>
    public string cardSmallOverride { get; init; } = "";

    /// <param name="rank">From 1.</param>
    public string GetPath(int rank) => variantPaths.ElementAtOrDefault(rank - 1) is { Length: > 0 } figure ? figure : path;
}

/// <summary>All looks of all heroes.</summary>
public sealed class SkinVariantSettings(SoldierRepository soldiers)
{
    private readonly ILookup<SoldierType, VariantInfo> _variants = soldiers.Infos
        .Select(info => new VariantInfo { Type = info.type, title = info.title, path = info.type.Figure() })
        .Concat(ReadSkins()).ToLookup(variant => variant.Type);

    /// <summary>The first one is the hero's standard look.</summary>
    public IReadOnlyList<VariantInfo> GetVariants(SoldierType type) => [.. _variants[type]];

    internal static IReadOnlyList<VariantInfo> ReadSkins() => Table.Read<VariantInfo>("skins.csv");
}
