namespace TobHelper;

/// <summary>
/// Gives rewards to the player. Claimed rewards are kept in the saved game until they are given, so nothing is lost or given twice,
/// even if the game is closed meanwhile.
/// </summary>
public sealed partial class RewardManager(
    SignalBus signalBus, IStorage storage, CurrencySettings currencySettings, CardManager cardManager, SoldierRepository soldiers,
    SprinklerRepository sprinklers, GameLoop loop) : IInitializable, IDisposable
{
    private readonly Queue<Action> _waitingPopups = [];

    private List<PendingReward> Pending => storage.Data.rewards.pending;

    public void Initialize() => loop.SceneOpened += GrantLeftovers;

    public void Dispose() => loop.SceneOpened -= GrantLeftovers;

    /// <summary>Gives a reward at once.</summary>
    public void Claim(RewardData rewardData, ResourceInfo resourceInfo) =>
        signalBus.Fire(new RewardClaimedSignal(rewardData, resourceInfo));

    public void Claim(IEnumerable<RewardData> rewards, ResourceInfo resourceInfo)
    {
        foreach (var reward in rewards)
            Claim(reward, resourceInfo);
    }

    /// <summary>Shows a reward in a popup and gives it.</summary>
    /// <param name="onHide">Runs when the player has closed the popup.</param>
    /// <param name="isPurchase">The reward was bought.</param>
    public void ClaimWithPopup(RewardData rewardData, ResourceInfo resourceInfo, Action onHide = null, bool isPurchase = false) =>
        ClaimWithPopup([rewardData], resourceInfo, onHide, isPurchase);

    public void ClaimWithPopup(
        IReadOnlyList<RewardData> rewards, ResourceInfo resourceInfo, Action onHide = null, bool isPurchase = false)
    {
        var resolved = Resolve(rewards, merge: true);
        Show(resolved, Promise(resolved, resourceInfo), onHide, playCurrencyOnShow: false);
    }

    /// <summary>Shows some rewards and gives others.</summary>
    /// <param name="playCurrencyOnShow">Lets currencies fly as soon as the popup has appeared, not with the tap that closes it.</param>
    public void ClaimWithPopup(
        IReadOnlyList<RewardData> displayRewards, IReadOnlyList<RewardData> rewardsToClaim, ResourceInfo resourceInfo, Action onHide = null,
        bool isPurchase = false, bool mergeDisplayRewards = true, bool mergeClaimRewards = true, bool playCurrencyOnShow = false,
        bool claimRemainingRewardsOnTapAfterCurrency = false)
    {
        var promised = Promise(Resolve(rewardsToClaim, mergeClaimRewards), resourceInfo);
        Show(Resolve(displayRewards, mergeDisplayRewards), promised, onHide, playCurrencyOnShow || claimRemainingRewardsOnTapAfterCurrency);
    }

    /// <summary>Adds up rewards of the same kind, in the order of their first appearance.</summary>
    public static List<RewardData> MergeRewards(IReadOnlyList<RewardData> rewards)
    {
        var merged = new List<RewardData>();
        var places = new Dictionary<object, int>();
        foreach (var reward in rewards)
        {
            object key = reward.type switch
            {
                RewardType.Currency => reward.currency.currency.type,
                RewardType.Chest => (reward with { chest = reward.chest with { amount = 1 } }).ToText(),
                RewardType.Cards => reward.cards with { amount = 0 },
                RewardType.UniversalCards => reward.universalCards with { amount = 0 },
                RewardType.SpeedUp => reward.speedUp with { amount = 0 },
                RewardType.Pinball => reward.pinball with { amount = 0 },
                _ => null,
            };
            if (key != null && !places.TryAdd(key, merged.Count))
                merged[places[key]] = merged[places[key]].ChangeAmount(amount => amount + reward.ExactAmount);
            else
                merged.Add(reward);
        }

        return merged;
    }

    /// <summary>Records rewards that will be given by <see cref="Grant"/>, or at the next start if the game is closed before.</summary>
    internal PendingReward Promise(RewardData reward, ResourceInfo resourceInfo) => Promise([reward], resourceInfo)[0];

    /// <summary>Gives what was promised, unless that has already happened.</summary>
    internal void Grant(PendingReward promise)
    {
        if (!Pending.Remove(promise))
            return;

        if (RewardData.TryRead(promise.reward, out var reward))
            Claim(reward, promise.resourceInfo);
        else
            TobLogger.LogAlways($"The reward '{promise.reward}' is of an older version and gone"); // it must not keep the game from starting
    }

    /// <summary>Draws the cards and runes of packs that don't need to be opened.</summary>
    private List<RewardData> Resolve(IReadOnlyList<RewardData> rewards, bool merge)
    {
        var resolved = (rewards ?? [])
            .SelectMany(reward => reward.type == RewardType.CardPack ? cardManager.ResolveCardPackRewards(reward.cardPack) : [reward]).ToList();
        return merge ? MergeRewards(resolved) : resolved;
    }

    private List<PendingReward> Promise(List<RewardData> rewards, ResourceInfo resourceInfo)
    {
        var promised = rewards.ConvertAll(reward => new PendingReward { reward = reward.ToText(), resourceInfo = resourceInfo });
        Pending.AddRange(promised);

        // The caller may still have to record the claim: both have to be saved together.
        Async.EndOfFrame(() => storage.Save(false));
        return promised;
    }

    // A second claim waits until the player has seen the first.
    private void Show(List<RewardData> display, List<PendingReward> promised, Action onHide, bool playCurrencyOnShow)
    {
        _waitingPopups.Enqueue(() =>
        {
            var popup = loop.Scene.Popup<PopupRewardsClaimed>();
            popup.Setup(display, promised, playCurrencyOnShow);
            popup.Show(() =>
            {
                onHide?.Invoke();
                ShowNext();
            });
        });
        if (!loop.Scene.Popup<PopupRewardsClaimed>().Shown)
            ShowNext();
    }

    private void ShowNext()
    {
        if (_waitingPopups.TryDequeue(out var show))
            show();
    }

    // Their popup disappeared with the last scene, or when the game was closed.
    private void GrantLeftovers(Scene scene)
    {
        if (scene.Name == SceneLoader.Loading)
            return; // no place to open a pack; the next scene follows at once

        _waitingPopups.Clear();
        foreach (var promise in Pending.ToArray())
            Grant(promise);
    }
}
