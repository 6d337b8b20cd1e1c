using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>A chain of gifts and goods, of which the player takes one after another.</summary>
public abstract class ShopChainOffersSectionManager(ShopChainOffersSectionSettings settings, SoldierManager heroes, OfferServices services)
    : TrailManager(settings, services), IScheduledOffer
{
    private readonly IReadOnlyList<ShopChainRewardBarRewardSettings> _barRewards = settings.barRewards.WithRewards(reward => reward.rewards);

    public abstract OfferKeyReference Key { get; }
    public bool IsAvailable => IsOffered && IsUnlocked && (HasPrize || FindObstacle(Steps[ClaimedCount]) == null);

    /// <summary>The shop shows it to this player, perhaps with a lock.</summary>
    public bool IsInShop => IsOffered && (IsUnlocked || !settings.hideLockedSection);

    public override string Title => LocalizationService.Get(settings.titleKey);
    public sealed override bool HasPrize => IsBarRewardReady;

    public bool HasBar => _barRewards.Count > 0;

    /// <summary>What the bar brings next. Null if all of it is taken.</summary>
    public ShopChainRewardBarRewardSettings BarReward => _barRewards.ElementAtOrDefault(GetBar().rewardBarClaimedRewardIndexes.Count);

    /// <summary>How full the bar is, and how full it has to be.</summary>
    public int BarProgress => BarReward == null || IsBarRewardReady ? BarLength : GetBar().rewardBarProgressPoints;
    public int BarLength => BarReward?.requiredPoints ?? 1;

    public bool IsBarRewardReady => BarReward != null && GetBar().rewardBarPendingRewardIndexes.Count > 0;

    protected sealed override TrailSectionStorage Saved => State;
    protected abstract ShopChainOffersSectionStorage State { get; }
    protected abstract ResourceFrom BarSource { get; }
    protected abstract string BarReportName { get; }

    /// <summary>Cards need a hero of their rarity.</summary>
    public override string FindObstacle(TrailStepSettings step)
    {
        var rarity = step.rewards.Select(RarityOfCards).FirstOrDefault(rarity => rarity != Rarity.Undefined);
        return rarity == Rarity.Undefined || heroes.GetUnlockeds().Any(hero => heroes.GetInfo(hero).rarity == rarity)
            ? null
            : LocalizationService.Get(hero_unlock_chain, LocalizationService.Get(LocalizedRarity.GetLocalizedRarity(rarity)));
    }

    public bool HasNext(InAppPurchaseProductType step) => !IsCompleted && Steps[ClaimedCount].product == step;

    public void ShowPopup() => Services.Loop.Scene.Popup<ShopChainOffersPopup>().Show(this);

    protected sealed override (Rewards Prize, ResourceInfo Source) TakePrize()
    {
        var (index, rewards) = (State.rewardBarPendingRewardIndexes[0], BarReward.rewards);
        State.rewardBarPendingRewardIndexes.RemoveAt(0);
        State.rewardBarClaimedRewardIndexes.Add(index);
        return (rewards, ResourceInfo.Source(BarSource, $"{BarReportName}-{index}"));
    }

    protected override string GetReportName(int step) =>
        Steps[step].IsFree ? $"chained-offer-free-reward-{step + 1}" : base.GetReportName(step);

    protected override void Renew()
    {
        base.Renew();
        (State.rewardBarProcessedPurchaseCount, State.rewardBarProgressPoints) = (0, 0);
        State.rewardBarPendingRewardIndexes.Clear();
        State.rewardBarClaimedRewardIndexes.Clear();
    }

    /// <summary>The state of the bar, into which all steps are counted that the player has taken.</summary>
    private ShopChainOffersSectionStorage GetBar()
    {
        var saved = State;
        while (saved.rewardBarProcessedPurchaseCount < ClaimedCount)
        {
            var points = saved.rewardBarProgressPoints + Steps[saved.rewardBarProcessedPurchaseCount++].rewardBarPoints;
            var first = saved.rewardBarClaimedRewardIndexes.Count + saved.rewardBarPendingRewardIndexes.Count;
            var next = first;
            for (; next < _barRewards.Count && points >= _barRewards[next].requiredPoints; next++)
            {
                points -= _barRewards[next].requiredPoints;
                saved.rewardBarPendingRewardIndexes.Add(next);
            }

            saved.rewardBarProgressPoints = next > first ? 0 : points; // the next reward needs steps of its own
        }

        return saved;
    }

    private static Rarity RarityOfCards(RewardData reward) => reward.type switch
    {
        RewardType.CardPack => reward.cardPack.rarity,
        RewardType.UniversalCards => reward.universalCards.rarity,
        _ => Rarity.Undefined,
    };
}

public sealed class ShopChainOffersSectionManagerV1(ShopChainOffersSettings settings, SoldierManager heroes, OfferServices services)
    : ShopChainOffersSectionManager(settings.ChainOffers, heroes, services)
{
    public override OfferKeyReference Key => new(InAppPurchaseProductCategory.ChainOffers);
    protected override ShopChainOffersSectionStorage State => Services.Storage.Data.shop.chainOffers;
    protected override ResourceFrom Source => ResourceFrom.ChainOffer;
    protected override string System => "ChainOffersV1";
    protected override string OfferId => "V1";
    protected override ResourceFrom BarSource => ResourceFrom.ChainOfferRewardBar;
    protected override string BarReportName => "chain-offer-reward-bar";
}

public sealed class ShopChainOffersSectionManagerV2(ShopChainOffersSettings settings, SoldierManager heroes, OfferServices services)
    : ShopChainOffersSectionManager(settings.ChainOffers2, heroes, services)
{
    public override OfferKeyReference Key => new(InAppPurchaseProductCategory.ChainOffers2);
    protected override ShopChainOffersSectionStorage State => Services.Storage.Data.shop.chainOffers2;
    protected override ResourceFrom Source => ResourceFrom.ChainOffer2;
    protected override string System => "ChainOffersV2";
    protected override string OfferId => "V2";
    protected override ResourceFrom BarSource => ResourceFrom.ChainOffer2RewardBar;
    protected override string BarReportName => "chain-offer-2-reward-bar";
}
