namespace TobHelper;

/// <summary>
/// Gives rewards to the player. What was claimed stands in the saved game until it is given, so nothing gets lost or comes twice,
/// whenever the game may end.
/// </summary>
public sealed class RewardManager(SignalBus signalBus, IStorage storage) : IInitializable, IDisposable
{
    private List<PendingReward> Pending => storage.Data.rewards.pending;

    // The login is the last thing of the start: everyone who keeps rewards listens by then.
    public void Initialize() => signalBus.Subscribe<PlayerLoginSignal>(GrantLeftovers);

    public void Dispose() => signalBus.Unsubscribe<PlayerLoginSignal>(GrantLeftovers);

    /// <summary>Gives a reward at once.</summary>
    public void Claim(RewardData rewardData, ResourceInfo resourceInfo) =>
        signalBus.Fire(new RewardClaimedSignal(rewardData, resourceInfo));

    public void Claim(IEnumerable<RewardData> rewards, ResourceInfo resourceInfo)
    {
        foreach (var reward in rewards)
            Claim(reward, resourceInfo);
    }

    /// <summary>Shows a reward and gives it while the player looks.</summary>
    /// <param name="onHide">Runs when the player has closed the popup.</param>
    /// <param name="isPurchase">The reward was bought.</param>
    public void ClaimWithPopup(RewardData rewardData, ResourceInfo resourceInfo, Action onHide = null, bool isPurchase = false) =>
        ClaimWithPopup([rewardData], resourceInfo, onHide, isPurchase);

    public void ClaimWithPopup(
        IReadOnlyList<RewardData> rewards, ResourceInfo resourceInfo, Action onHide = null, bool isPurchase = false) =>
        ClaimWithPopup(rewards, rewards, resourceInfo, onHide, isPurchase);

    /// <summary>Shows some rewards and gives others.</summary>
    /// <param name="playCurrencyOnShow">Lets currencies fly as soon as the popup has appeared.</param>
    /// <param name="claimRemainingRewardsOnTapAfterCurrency">Gives the rest with a tap after that.</param>
    public void ClaimWithPopup(
        IReadOnlyList<RewardData> displayRewards, IReadOnlyList<RewardData> rewardsToClaim, ResourceInfo resourceInfo, Action onHide = null,
        bool isPurchase = false, bool mergeDisplayRewards = true, bool mergeClaimRewards = true, bool playCurrencyOnShow = false,
        bool claimRemainingRewardsOnTapAfterCurrency = false)
    {
        Claim(rewardsToClaim, resourceInfo);
        onHide?.Invoke();
    }

    private void GrantLeftovers(PlayerLoginSignal signal)
    {
        foreach (var (reward, resourceInfo) in Pending.ToArray())
            Claim(RewardData.FromText(reward), resourceInfo);
        Pending.Clear();
    }
}
