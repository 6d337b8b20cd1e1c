namespace Sproutmere;

/// <summary>Seed packs as a reward: from a set or, if given, with these exact settings.</summary>
/// <param name="amount">How many packs.</param>
public record struct RewardChest(
    ChestSettingsSet ChestSet, int amount, UnlockWorldFilterOverride unlockWorldFilterOverride = UnlockWorldFilterOverride.Inherit)
{
    private ChestSettings _chestSettings;
    private CardRewardData[] _gifts;

    /// <summary>Guaranteed cards in the first pack: this is how a won level brings its new hero.</summary>
    public CardRewardData[] gifts
    {
        readonly get => _gifts ?? [];
        set => _gifts = value;
    }

    public readonly string Id => _chestSettings?.id ?? ChestSet?.Id;

    public ChestSettings ChestSettings
    {
        readonly get => _chestSettings ?? ChestSet?.GetSettings();
        set => _chestSettings = value;
    }

    public readonly Rarity GetRarity() => _chestSettings?.rarity ?? ChestSet?.GetRarity() ?? Rarity.Common;
}
