namespace Sproutmere;

/// <summary>
/// Offers more of a seed pack's contents for an ad, a few times a day. If it is ignored several times, the offer gets better.
/// </summary>
public sealed class ChestBonusRewardsManager(
    ChestBonusGlobalSettings settings, IStorage storage, CardManager cardManager, SoldierManager soldiers, SprinklerManager sprinklers,
    RewardManager rewardManager, Advertisement advertisement, GameLoop loop)
{
    public ChestBonusGlobalSettings Settings => settings;

    public bool HasDailyLimit => settings.dailyRewardedLimit >= 0;

    private bool GetsHot => settings is { hotRewardsEnabled: true, impressionLimitForHotRewards: > 0 };
    private ChestBonusStorage Saved => storage.Data.chestBonus;
    private bool IsNewDay => Saved.lastResetLocalDate < loop.Clock.Today;

    /// <summary>How often it can be claimed before midnight.</summary>
    public int GetRemainingToday() =>
        HasDailyLimit ? Math.Max(0, settings.dailyRewardedLimit - (IsNewDay ? 0 : Saved.usedToday)) : int.MaxValue;

    /// <summary>Whether the next offer is worth more.</summary>
    public bool ShouldShowHotRewards() => GetsHot && Saved.impressionsWithoutClaim >= settings.impressionLimitForHotRewards;

    /// <summary>Cards come first, especially those that make an upgrade possible, and then a currency.</summary>
    /// <param name="granted">The contents of the pack, which the player already has.</param>
    public List<RewardData> BuildBonusRewards(IReadOnlyList<RewardData> granted, ChestBonusSettings bonus)
    {
        if (!settings.enabled || !bonus.enabled || !advertisement.MayOfferUnasked)
            return [];

        var offers = granted.Select(reward => reward.ChangeAmount(_ => GetAmount(reward, bonus))).Where(offer => offer.GetAmount() > 0).ToList();
        var cards = offers.Where(offer => offer.type == RewardType.Cards)
            .OrderByDescending(offer => bonus.preferUpgradableCharacters && GetMissingCards(offer) <= offer.GetAmount())
            .ThenBy(GetPriority).ToList();
        var currencies = offers.Where(offer => offer.type == RewardType.Currency).OrderBy(GetPriority).ToList();

        var others = cards.Skip(settings.cardSlotTarget).Concat(currencies.Skip(settings.currencySlotTarget));
        return [.. cards.Take(settings.cardSlotTarget).Concat(currencies.Take(settings.currencySlotTarget)).Concat(others).Take(settings.bonusSlotCount)];

        int GetPriority(RewardData offer) => bonus.GetPriority(KeyOf(offer)) is > 0 and var priority ? priority : GetUsualPriority(offer);
    }

    /// <summary>The player has seen the ad.</summary>
    public void Claim(List<RewardData> rewards)
    {
        Saved.usedToday = IsNewDay ? 1 : Saved.usedToday + 1;
        Saved.lastResetLocalDate = loop.Clock.Today;
        Saved.impressionsWithoutClaim = 0;
        rewardManager.Claim(rewards, ResourceInfo.Source(ResourceFrom.RewardedVideoAd, settings.rewardedAdSource));
        storage.SaveSoon();
    }

    /// <summary>The player has ignored the offer.</summary>
    public void RegisterHotRewardsImpression()
    {
        if (!GetsHot)
            return;

        Saved.impressionsWithoutClaim++;
        storage.SaveSoon();
    }

    private int GetAmount(RewardData given, ChestBonusSettings bonus)
    {
        var factor = ShouldShowHotRewards() ? settings.hotRewardsValueMultiplier : 1;
        if (!bonus.TryGetAmountRange(KeyOf(given), out var range))
            return bonus.useFallbackFactor ? factor * (int)MathF.Round(bonus.fallbackFactor * given.GetAmount()) : 0;

        var missing = given.type == RewardType.Cards && bonus.adjustCardAmountForUpgrade ? GetMissingCards(given) : 0;
        if (missing <= range.Largest)
            range.amountMin = Math.Max(range.amountMin, missing);
        return factor * range.GetAmount();
    }

    /// <summary>The cards needed for the next level of a hero or sprinkler. At the highest level, no number is enough.</summary>
    private int GetMissingCards(RewardData reward)
    {
        var (_, hero, sprinkler, _) = reward.cards;
        var isSprinkler = reward.cards.cardType == PlaceableType.Sprinkler;
        if (isSprinkler ? sprinklers.IsMaxed(sprinkler) : soldiers.IsMaxed(hero))
            return int.MaxValue;

        var cost = isSprinkler ? sprinklers.GetCurrentUpgradeCost(sprinkler) : soldiers.GetCurrentUpgradeCost(hero);
        return Math.Max(0, cost.cardCost - cardManager.Get(reward.cards.card));
    }

    private static ChestBonusRewardKey KeyOf(RewardData reward) => new(reward.type, reward.cards.cardType, reward.currency.currency.type);

    private static int GetUsualPriority(RewardData reward) => reward.currency.currency.type switch
    {
        _ when reward.type == RewardType.Cards => reward.cards.cardType == PlaceableType.Sprinkler ? 1 : 0,
        CurrencyType.Gem => 0,
        CurrencyType.Tool => 1,
        CurrencyType.SeedToken => 2,
        CurrencyType.Coin => 3,
        _ => 99,
    };
}

public sealed record ChestBonusGlobalSettings
{
    public bool enabled { get; init; } = true;

    /// <summary>Below 0 for no limit.</summary>
    public int dailyRewardedLimit { get; init; } = 3;
    public int bonusSlotCount { get; init; } = 3;
    public int cardSlotTarget { get; init; } = 2;
    public int currencySlotTarget { get; init; } = 1;

    /// <summary>What reports call the ad, and where it was offered.</summary>
    public string rewardedAdUnitId { get; init; } = RewardedAdUnits.BONUS_PACK;
    public string rewardedAdSource { get; init; } = RewardedAdUnits.BONUS_PACK;

    public bool hotRewardsEnabled { get; init; } = true;

    /// <summary>The number of ignored offers before the next one is worth more; 0 for never.</summary>
    public int impressionLimitForHotRewards { get; init; } = 2;
    public int hotRewardsValueMultiplier { get; init; } = 2;

    public static ChestBonusGlobalSettings Read() => Settings.Read<ChestBonusGlobalSettings>("pack-bonus");
}
