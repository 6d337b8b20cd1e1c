namespace Sproutmere;

/// <summary>What the player can add to an opened pack by watching an ad.</summary>
public sealed record ChestBonusSettings
{
    public bool enabled { get; init; } = true;

    /// <summary>Cards that make an upgrade possible come first.</summary>
    public bool preferUpgradableCharacters { get; init; } = true;

    /// <summary>Gives at least the cards that the next upgrade lacks, if the range allows it.</summary>
    public bool adjustCardAmountForUpgrade { get; init; } = true;

    /// <summary>Rewards without an amount below get a share of the pack's amount.</summary>
    public bool useFallbackFactor { get; init; }
    public float fallbackFactor { get; init; } = 1;

    /// <summary>The first match counts.</summary>
    public IReadOnlyList<ChestBonusAmountEntry> amountEntries { get; init; } = [];

    public bool TryGetAmountRange(ChestBonusRewardKey key, out BonusAmountRange range)
    {
        var entry = Find(key);
        range = entry.amountRange;
        return entry != default;
    }

    /// <summary>Above 0, it takes the place of the usual one.</summary>
    public int GetPriority(ChestBonusRewardKey key) => Find(key).rewardKey.priority;

    private ChestBonusAmountEntry Find(ChestBonusRewardKey key) => amountEntries.FirstOrDefault(entry => entry.rewardKey.Matches(key));
}

public readonly record struct ChestBonusAmountEntry(ChestBonusRewardKey rewardKey, BonusAmountRange amountRange);

/// <param name="priority">Lower numbers are offered first. 0 leaves it to the game.</param>
public readonly record struct ChestBonusRewardKey(
    RewardType rewardType, PlaceableType cardSubtype, CurrencyType currencySubtype, int priority = 0)
{
    public bool Matches(ChestBonusRewardKey other) => rewardType == other.rewardType && rewardType switch
    {
        RewardType.Currency => currencySubtype == other.currencySubtype,
        RewardType.Cards => cardSubtype == other.cardSubtype,
        _ => true,
    };
}
