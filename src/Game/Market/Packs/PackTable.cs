namespace Sproutmere;

/// <summary>
/// The contents of seed packs, as they stand in packs.json. They depend on the rarity, and grow with the tier: the number of the world, or 0 for a small gift.
/// </summary>
public sealed record PackTable
{
    public IReadOnlyDictionary<Rarity, PackContents> byRarity { get; init; } = new Dictionary<Rarity, PackContents>();
    public IReadOnlyList<PackTier> tiers { get; init; } = [];

    /// <summary>The factors for the economy groups.</summary>
    public IReadOnlyList<PackGrowth> economyGroups { get; init; } = [new()];

    /// <summary>What the player may add to an opened pack.</summary>
    public ChestBonusSettings bonus { get; init; } = new();

    private IReadOnlyList<PackGrowth> Versions => economyGroups.Count > 0 ? economyGroups : [new()];

    public static PackTable Read() => Settings.Read<PackTable>("packs");

    public static IEnumerable<ContentFault> FindFaults()
    {
        const string file = "data/packs.json";
        var table = Read();
        if (table.economyGroups.Count == 0)
            yield return new(file, nameof(economyGroups), "The first group is missing, which is everybody's.");
        foreach (var (rarity, pack) in table.byRarity)
        {
            foreach (var drop in pack.cards.Where(drop => drop.max < drop.min))
                yield return new(file, $"{rarity}, cards", $"There can't be {drop.min} to {drop.max} of them.");
            if (pack.rewards.Any(drop => drop.reward.type == RewardType.Undefined))
                yield return new(file, $"{rarity}, rewards", "Each needs a reward.");
            if (pack.rewards.Any(drop => drop.reward.type == RewardType.Chest
                && RarityPriority.GetPriority(drop.reward.chest.GetRarity()) >= RarityPriority.GetPriority(rarity)))
                yield return new(file, $"{rarity}, rewards", "Only packs of a lower rarity may lie in it, or there might be no end of them.");
        }
    }

    /// <summary>
    /// Packs of the shop are named T2_Pack_Epic_Set, those of the campaign L2_Pack_Epic_Set. Those of the shop can bring new heroes of their
    /// rarity; in the campaign, heroes join the farm as gifts.
    /// </summary>
    public IEnumerable<ChestSettingsSet> CreateSets() =>
        from tier in tiers
        from pack in byRarity
        from kind in new[] { ("T", RewardScalingGroup.StorePack), ("L", RewardScalingGroup.LevelPack) }
        let id = $"{kind.Item1}{tier.tier}_Pack_{pack.Key}_Set"
        let newHero = kind.Item2 == RewardScalingGroup.StorePack ? pack.Key : Rarity.Undefined
        select new ChestSettingsSet(id, [.. Versions.Select(economy => new ChestSettings
        {
            id = id,
            rarity = pack.Key,
            randomSplitCards = pack.Value.randomSplit,
            scalingGroup = kind.Item2,
            rewards = [.. CreateDrops(pack.Value, tier, economy, newHero)],
            bonusSettings = pack.Value.bonus ?? bonus,
        })]);

    /// <param name="newHero">The rarity of which the pack prefers to bring a hero who is still locked, one at a time.</param>
    private static IEnumerable<ChestRewardData> CreateDrops(PackContents pack, PackTier tier, PackGrowth economy, Rarity newHero)
    {
        var card = tier.card * economy.card;
        yield return new(RewardData.Of(CurrencyType.SeedToken, Grow(pack.seed, tier.seed * economy.seed)), 100);
        yield return new(RewardData.Of(CurrencyType.Tool, Grow(pack.tool, tier.tool * economy.tool)), 100);
        foreach (var drop in pack.cards)
        {
            var fromLocked = drop.kind == PlaceableType.Plant && drop.rarity == newHero;
            yield return new(new RewardData
            {
                type = RewardType.CardPack,
                cardPack = new(
                    drop.kind, drop.rarity, fromLocked ? 1 : drop.variety, true, Grow(drop.min, card), Grow(drop.max, card), 0, fromLocked),
            }, drop.dropChance);
        }

        foreach (var drop in pack.rewards.Where(drop => drop.reward.type != RewardType.Undefined)) // or it couldn't be read
            yield return new(drop.reward, drop.dropChance);
    }

    private static int Grow(int amount, float factor) => (int)MathF.Round(amount * factor);
}

public sealed record PackContents
{
    public int seed { get; init; }
    public int tool { get; init; }
    public IReadOnlyList<CardDrop> cards { get; init; } = [];

    /// <summary>What else may lie in it. Tiers and economy groups don't change its amount.</summary>
    public IReadOnlyList<RewardDrop> rewards { get; init; } = [];

    /// <summary>Spreads cards over their heroes one by one; otherwise evenly.</summary>
    public bool randomSplit { get; init; } = true;

    /// <summary>What the player may add to it, in place of what holds for all packs.</summary>
    public ChestBonusSettings bonus { get; init; }
}

/// <summary>Cards of a rarity, for those whom the player owns.</summary>
public sealed record CardDrop
{
    public PlaceableType kind { get; init; } = PlaceableType.Plant;
    public Rarity rarity { get; init; }
    [Between(0.01, 100)] public float dropChance { get; init; } = 100; // percent
    public int min { get; init; } = 1;
    public int max { get; init; } = 1;

    /// <summary>The maximum number of different heroes or sprinklers.</summary>
    public int variety { get; init; } = 1;
}

public sealed record RewardDrop
{
    public RewardData reward { get; init; }
    [Between(0.01, 100)] public float dropChance { get; init; } = 100; // percent
}

public sealed record PackTier : PackGrowth
{
    public int tier { get; init; }
}

/// <summary>Factors on the contents of packs.</summary>
public record PackGrowth
{
    public float seed { get; init; } = 1;
    public float tool { get; init; } = 1;
    public float card { get; init; } = 1;
}
