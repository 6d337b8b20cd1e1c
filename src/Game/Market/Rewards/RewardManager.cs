namespace TobHelper;

/// <summary>
/// Gives rewards to the player. Claimed rewards are kept in the saved game until they are given, so nothing is lost or given twice,
/// even if the game is closed meanwhile or nobody takes such rewards yet.
/// </summary>
public sealed partial class RewardManager(
    SignalBus signalBus, IStorage storage, CurrencySettings currencySettings, CardManager cardManager, SoldierRepository soldiers,
    SprinklerRepository sprinklers, HeroSkinsManager skins, ChapterManager chapters, RewardPacksConfigProvider packGrowth,
    Lazy<IEnumerable<IRewardTaker>> takers, GameLoop loop) : IInitializable
{
    private ILookup<RewardType, IRewardTaker> _takers;
    private Task _lastShow = Task.CompletedTask;
    private List<RewardData> _unseen = []; // was bought right before the game was closed, and is given

    private List<PendingReward> Pending => storage.Data.rewards.pending;

    // Created on first use, because some of them need this service.
    private ILookup<RewardType, IRewardTaker> Takers => _takers ??= (
        from taker in takers.Value
        from kind in taker.Takes
        select (kind, taker)).ToLookup(pair => pair.kind, pair => pair.taker);

    private IEnumerable<IRewardOpener> Openers => Takers.SelectMany(kind => kind).OfType<IRewardOpener>();

    private Task Showing => Task.WhenAll(Openers.Select(opener => opener.Showing));

    public void Initialize() => loop.SceneOpened += GrantLeftovers;

    /// <summary>Whether the player gets such rewards at once. Others stay promised.</summary>
    public bool HasTaker(RewardType kind) => Takers.Contains(kind);

    /// <summary>Whether it makes sense to offer it now: somebody takes it, and the player gains something from it.</summary>
    public bool CanUse(RewardData reward) => Takers[reward.type].Any(taker => taker.CanUse(reward));

    /// <summary>Whether such a reward covers the screen when the player gets it, as a pack does.</summary>
    public bool Opens(RewardType kind) => Takers[kind].OfType<IRewardOpener>().Any();

    /// <summary>Gives a reward at once.</summary>
    /// <returns>Ends when nothing is open any more that shows it, such as a pack. Cancelled with the scene.</returns>
    public Task Claim(RewardData rewardData, ResourceInfo resourceInfo) => Claim([rewardData], resourceInfo);

    public Task Claim(IEnumerable<RewardData> rewards, ResourceInfo resourceInfo) => Grant(Promise([.. rewards], resourceInfo));

    /// <summary>Shows a reward in a popup and gives it.</summary>
    /// <param name="onHide">Runs when the popup and all packs among the rewards are closed.</param>
    /// <param name="isPurchase">The reward was bought. If the game is closed before the player has seen it, he sees it at the next start.</param>
    /// <returns>Ends at the same moment. Cancelled with the scene.</returns>
    public Task ClaimWithPopup(RewardData rewardData, ResourceInfo resourceInfo, Action onHide = null, bool isPurchase = false) =>
        ClaimWithPopup([rewardData], resourceInfo, onHide, isPurchase);

    /// <param name="after">The popup waits for its end, however it ends.</param>
    public Task ClaimWithPopup(
        IReadOnlyList<RewardData> rewards, ResourceInfo resourceInfo, Action onHide = null, bool isPurchase = false, Task after = null)
    {
        var resolved = Resolve(rewards, merge: true);
        return Show(resolved, Promise(resolved, resourceInfo, isPurchase: isPurchase), onHide, playCurrencyOnShow: false, after);
    }

    /// <summary>Shows some rewards and gives others.</summary>
    /// <param name="playCurrencyOnShow">Lets currencies fly as soon as the popup has appeared, not with the tap that closes it.</param>
    public Task ClaimWithPopup(
        IReadOnlyList<RewardData> displayRewards, IReadOnlyList<RewardData> rewardsToClaim, ResourceInfo resourceInfo, Action onHide = null,
        bool isPurchase = false, bool mergeDisplayRewards = true, bool mergeClaimRewards = true, bool playCurrencyOnShow = false,
        bool claimRemainingRewardsOnTapAfterCurrency = false)
    {
        var promised = Promise(Resolve(rewardsToClaim, mergeClaimRewards), resourceInfo, isPurchase: isPurchase);
        return Show(
            Resolve(displayRewards, mergeDisplayRewards), promised, onHide, playCurrencyOnShow || claimRemainingRewardsOnTapAfterCurrency);
    }

    /// <summary>
    /// For what the player has earned while he was busy or away, such as the prize of a trail that has ended: he sees it in his next
    /// quiet moment in the menu, and gets it then.
    /// </summary>
    public void Keep(IReadOnlyList<RewardData> rewards, ResourceInfo resourceInfo)
    {
        foreach (var promise in Promise(Resolve(rewards, merge: true), resourceInfo))
            (promise.isKept, promise.Scene) = (true, null);
    }

    /// <summary>Shows what was bought but never seen, or what was kept, and gives it. Of what nobody takes yet, the player hears when somebody does.</summary>
    /// <returns>Whether there was anything.</returns>
    public bool ShowKept()
    {
        if (_unseen.Count > 0)
        {
            Show(_unseen, [], onHide: null, playCurrencyOnShow: false);
            _unseen = [];
            return true;
        }

        var kept = Pending.FindAll(promise => promise.isKept && promise.Scene != loop.Scene && CanGive(promise));
        if (kept.Count == 0)
            return false;

        foreach (var promise in kept)
            promise.Scene = loop.Scene;
        GrantWithPopup(kept);
        return true;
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
                RewardType.CardPack when !reward.cardPack.useRandomAmount => reward.cardPack with { amountFixed = 0 },
                RewardType.Cards => reward.cards with { amount = 0 },
                RewardType.UniversalCards => reward.universalCards with { amount = 0 },
                RewardType.SpeedUp => reward.speedUp with { amount = 0 },
                RewardType.Dice => reward.dice with { amount = 0 },
                RewardType.RuneChest => reward.runeChest.chest,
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

    /// <summary>Records a reward that will be given by <see cref="Grant"/>, or at the next start if the game is closed before.</summary>
    /// <param name="isWait">Saves it a second later, for what is won while much is moving.</param>
    internal PendingReward Promise(RewardData reward, ResourceInfo resourceInfo, bool isWait = false) => Promise([reward], resourceInfo, isWait)[0];

    /// <summary>
    /// Gives what was promised, as far as that hasn't happened and somebody takes it. If one fails, the others still come.
    /// What would open in front of another opening comes after it: a rune chest waits for the seed packs.
    /// </summary>
    /// <returns>As for <see cref="Claim(RewardData, ResourceInfo)"/>.</returns>
    internal Task Grant(params IEnumerable<PendingReward> promises)
    {
        var later = new List<PendingReward>();
        foreach (var promise in promises.Intersect(Pending).ToArray())
        {
            var isKnown = RewardData.TryRead(promise.reward, out var reward);
            if (isKnown && !HasTaker(reward.type))
                continue;

            if (isKnown && WouldCoverAnother(reward.type))
            {
                later.Add(promise);
                continue;
            }

            Pending.Remove(promise);
            try
            {
                if (isKnown)
                    signalBus.Fire(new RewardClaimedSignal(reward, promise.resourceInfo));
                else
                    TobLogger.LogAlways($"The reward '{promise.reward}' is of an older version and gone"); // it must not keep the game from starting
            }
            catch (Exception fault)
            {
                TobLogger.Exception(fault, $"'{promise.reward}' couldn't be given");
            }
        }

        return later.Count == 0 ? Showing : GrantAfterOthers(later);
    }

    /// <summary>The same, but shows them in a popup first.</summary>
    internal Task GrantWithPopup(List<PendingReward> promises, bool playCurrencyOnShow = false) =>
        Show(promises.ConvertAll(promise => RewardData.FromText(promise.reward)), promises, onHide: null, playCurrencyOnShow);

    /// <summary>Changes what was promised and not given yet.</summary>
    internal void Multiply(IEnumerable<PendingReward> promises, float factor)
    {
        foreach (var promise in promises)
            promise.reward = RewardData.FromText(promise.reward).Scale(factor).ToText();
        storage.SaveSoon();
    }

    /// <summary>Draws the cards or runes of a pack that doesn't need to be opened. Other rewards stay as they are.</summary>
    internal List<RewardData> Resolve(RewardData reward) => reward.type switch
    {
        RewardType.CardPack => cardManager.ResolveCardPackRewards(reward.cardPack),
        _ => Takers[reward.type].OfType<IRewardDrawer>().FirstOrDefault()?.Draw(reward) ?? [reward],
    };

    /// <summary>It shows itself when it opens.</summary>
    private bool IsSinglePack(List<PendingReward> promised) =>
        promised is [{ isKept: false } pack] && Opens(RewardData.FromText(pack.reward).type);

    private bool WouldCoverAnother(RewardType kind) =>
        Opens(kind) && Openers.Any(other => !other.Takes.Contains(kind) && !other.Showing.IsCompleted);

    private async Task GrantAfterOthers(List<PendingReward> promises)
    {
        await Showing;
        await Grant(promises);
    }

    private List<RewardData> Resolve(IReadOnlyList<RewardData> rewards, bool merge)
    {
        var resolved = (rewards ?? []).SelectMany(Resolve).ToList();
        return merge ? MergeRewards(resolved) : resolved;
    }

    private List<PendingReward> Promise(List<RewardData> rewards, ResourceInfo resourceInfo, bool isWait = false, bool isPurchase = false)
    {
        var promised = rewards.ConvertAll(reward =>
            new PendingReward { reward = reward.ToText(), resourceInfo = resourceInfo, isPurchase = isPurchase, Scene = loop.Scene });
        Pending.AddRange(promised);

        // The caller may still have to record the claim: both have to be saved together.
        Async.EndOfFrame(() => storage.Save(isWait));
        return promised;
    }

    private Task Show(
        List<RewardData> display, List<PendingReward> promised, Action onHide, bool playCurrencyOnShow, Task after = null)
    {
        var before = after == null ? _lastShow : Task.WhenAll(_lastShow, after);
        var show = ShowAfter(before, display, promised, onHide, playCurrencyOnShow);
        _lastShow = show;
        show.Forget("Showing rewards");
        return show;
    }

    /// <summary>A claim waits until the player has seen those before, with their packs.</summary>
    private async Task ShowAfter(
        Task before, List<RewardData> display, List<PendingReward> promised, Action onHide, bool playCurrencyOnShow)
    {
        var scene = loop.Scene;
        await before.ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing | ConfigureAwaitOptions.ContinueOnCapturedContext);
        await Showing;
        if (scene == null || scene != loop.Scene)
            throw new OperationCanceledException(); // the next scene gives them

        if (!IsSinglePack(promised))
        {
            var popup = scene.Popup<PopupRewardsClaimed>();
            popup.Setup(display, promised, playCurrencyOnShow);
            popup.Show();
            await loop.Waits.While(() => popup.Shown, popup);
        }

        await Grant(promised); // what the popup has left over
        onHide?.Invoke();
    }

    // Their popup disappeared with the last scene, or when the game was closed.
    private void GrantLeftovers(Scene scene)
    {
        if (scene.Name == SceneLoader.Loading) // no place to open a pack; the next scene follows at once
            return;

        var leftovers = Pending.FindAll(promise => promise.Scene != scene && !(promise.isKept && CanGive(promise)));
        _unseen.AddRange(
            from promise in leftovers
            where promise.isPurchase && CanGive(promise)
            let reward = RewardData.FromText(promise.reward)
            where !Opens(reward.type) // packs show themselves
            select reward);
        Grant(leftovers);
    }

    private bool CanGive(PendingReward promise) => RewardData.TryRead(promise.reward, out var reward) && HasTaker(reward.type);
}
