using Newtonsoft.Json;

namespace TobHelper;

public sealed class ShopChainOffersSectionStorage : TrailSectionStorage
{
    /// <summary>How many steps have filled the bar already.</summary>
    [AtLeast(0)] public int rewardBarProcessedPurchaseCount;

    /// <summary>What they have brought for the next reward.</summary>
    public int rewardBarProgressPoints;

    /// <summary>Rewards that wait for the player, the first to be taken first.</summary>
    public List<int> rewardBarPendingRewardIndexes = [];

    public List<int> rewardBarClaimedRewardIndexes = [];

    // In older versions, each third step brought a reward.
    [JsonProperty]
    private int claimedBarRewards
    {
        set => (rewardBarClaimedRewardIndexes, rewardBarProcessedPurchaseCount) = ([.. Enumerable.Range(0, value)], value * 3);
    }
}

partial class ShopStorage
{
    public ShopChainOffersSectionStorage chainOffers = new();
    public ShopChainOffersSectionStorage chainOffers2 = new();
}
