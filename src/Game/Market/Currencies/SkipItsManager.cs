namespace TobHelper;

/// <summary>
/// A skip-it takes the place of an ad: the player gets at once what the ad pays for (<see cref="Advertisement"/>). Here they become unlimited
/// for ever, for players who get that as a reward.
/// </summary>
public sealed class SkipItsManager(SignalBus signalBus, IStorage storage, CurrencyManager currencyManager) : IInitializable, IRewardTaker
{
    public IReadOnlyList<RewardType> Takes => [RewardType.InfiniteSkipIts];

    public void Initialize()
    {
        signalBus.Subscribe<RewardClaimedSignal>(OnRewardClaimed);
        if (HasInfinite())
            currencyManager.SetUnlimited(CurrencyType.SkipIts, true);
    }

    public bool CanUse(RewardData reward) => !HasInfinite();

    public bool HasInfinite() => storage.Data.skipIts.isInfinitePurchased;

    public void ActivateInfinite()
    {
        if (HasInfinite())
            return;

        storage.Data.skipIts.isInfinitePurchased = true;
        currencyManager.SetUnlimited(CurrencyType.SkipIts, true);
        signalBus.Fire(new CurrencyChangedSignal(
            CurrencyType.SkipIts, 0, currencyManager.Get(CurrencyType.SkipIts), ResourceInfo.Undefined)); // counters show it
        signalBus.Fire(new InfiniteSkipItsActivatedSignal());
    }

    private void OnRewardClaimed(RewardClaimedSignal signal)
    {
        if (signal.reward.type == RewardType.InfiniteSkipIts)
            ActivateInfinite();
    }
}

public sealed class SkipItsStorage
{
    public bool isInfinitePurchased;
}

partial class Data
{
    public SkipItsStorage skipIts = new();
}
