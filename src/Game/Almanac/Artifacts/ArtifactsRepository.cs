namespace TobHelper;

/// <summary>All artifacts, and the rules for finding and upgrading them.</summary>
public sealed record ArtifactsRepository
{
    private static readonly Lazy<ArtifactsRepository> Shared = new(Read);

    public static ArtifactsRepository OfTheGame => Shared.Value;

    /// <summary>In the order in which the collection shows them.</summary>
    public IReadOnlyList<ArtifactDefinition> Artifacts { get; private init; } = [];

    public IReadOnlyDictionary<Rarity, ArtifactRarity> Rarities { get; init; } = new Dictionary<Rarity, ArtifactRarity>();

    /// <summary>What upgrades cost besides artifacts of the same kind.</summary>
    public CurrencyType UpgradeCurrency { get; init; } = CurrencyType.Tool;

    /// <summary>One or two ways to pay for pulls, and perhaps one for an ad.</summary>
    public IReadOnlyList<ArtifactPullBatchOption> PullBatchOptions { get; init; } = [];

    /// <summary>The smaller first.</summary>
    public IReadOnlyList<ArtifactPullBatchOption> PaidPullBatchOptions =>
        field ??= [.. PullBatchOptions.Where(option => !option.isRewardedAd).OrderBy(option => option.batchSize)];

    /// <summary>Null if nobody pulls for an ad.</summary>
    public ArtifactPullBatchOption FreePullBatchOption => PullBatchOptions.Where(option => option.isRewardedAd).MinBy(option => option.batchSize);

    public IReadOnlyList<ArtifactGuaranteeRule> GuaranteeRules { get; init; } = [];

    /// <summary>Between two pulls for an ad.</summary>
    [AtLeast(0)] public float FreePullCooldownHours { get; init; } = 4;

    /// <summary>The most percent that all artifacts together can give.</summary>
    public IReadOnlyDictionary<StatType, float> HardCaps { get; init; } = new Dictionary<StatType, float>();

    public static IEnumerable<ContentFault> FindFaults()
    {
        var repository = Read();
        foreach (var artifact in repository.Artifacts.Where(artifact =>
            !repository.Rarities.ContainsKey(artifact.rarity) || artifact.baseValue == 0 || artifact.targetStat == StatType.Undefined))
            yield return new("data/artifacts.csv", artifact.id, "It needs a rarity that artifacts have, a stat and a value.");
        foreach (var artifact in repository.Artifacts.Where(artifact => !artifact.IsOfUse))
            yield return new("data/artifacts.csv", artifact.id, $"{artifact.targetStat} is of no use to {artifact.targetType}.");
        foreach (var (rarity, _) in repository.Rarities.Where(rarity => rarity.Value.upgrades.Count == 0))
            yield return new("data/artifacts.json", $"{rarity}", "It has no upgrades, so a second artifact of a kind is of no use.");
        if (BatchOption.FindFault(repository.PaidPullBatchOptions) is { } fault)
            yield return new("data/artifacts.json", nameof(PullBatchOptions), fault);
    }

    /// <summary>Null if there is none.</summary>
    public ArtifactDefinition Get(string id) => Artifacts.FirstOrDefault(artifact => artifact.id == id);

    public int GetMaxLevel(ArtifactDefinition artifact)
    {
        var upgrades = Rarities[artifact.rarity].upgrades.Count;
        return upgrades > 0 && artifact.maxUpgradeCount > 0 ? artifact.maxUpgradeCount : upgrades + 1;
    }

    /// <summary>The rarity that a pull has at least, or Undefined.</summary>
    /// <param name="pullNumber">Counted from the player's first pull, which is 1.</param>
    public Rarity GetGuaranteedMinimumRarity(int pullNumber) => GuaranteeRules
        .Where(rule => pullNumber % rule.everyPullCount == 0)
        .Select(rule => rule.minimumRarity).DefaultIfEmpty().MaxBy(RarityPriority.GetPriority);

    private static ArtifactsRepository Read() =>
        Settings.Read<ArtifactsRepository>("artifacts") with { Artifacts = Table.Read<ArtifactDefinition>("artifacts.csv") };
}

/// <summary>What artifacts of a rarity have in common.</summary>
public sealed record ArtifactRarity
{
    /// <summary>How often they are found, compared with those of other rarities.</summary>
    [AtLeast(1)] public int dropRate { get; init; } = 1;

    /// <summary>
    /// The price of each further level: "20+1" stands for 20 tools and one more artifact of the kind. Those that have more levels go on
    /// with the last.
    /// </summary>
    public IReadOnlyList<UpgradeStep> upgrades { get; init; } = [];
}

/// <param name="batchSize">Pulls.</param>
/// <param name="isRewardedAd">An ad takes the place of the cost.</param>
public sealed record ArtifactPullBatchOption(int batchSize, Currency cost, bool isRewardedAd = false) : BatchOption(batchSize, cost);

/// <summary>Every so many pulls, something rare is certain.</summary>
public sealed record ArtifactGuaranteeRule
{
    [AtLeast(1)] public int everyPullCount { get; init; } = 1;
    public Rarity minimumRarity { get; init; }
}
