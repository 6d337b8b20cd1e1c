namespace Sproutmere;

/// <summary>
/// Keeps the player's seed packs until they are opened, and draws their contents. A pack is drawn and given at the moment
/// when it is torn open, so a pack that was still closed when the game ended is there again at the next start.
/// </summary>
public sealed partial class ChestManager(
    SignalBus signalBus, IStorage storage, RewardManager rewardManager, CardManager cardManager, ChapterManager chapterManager,
    RewardPacksConfigProvider scaling, Analytics analytics, GameLoop loop) : IInitializable, IRewardOpener
{
    private static readonly ResourceInfo ContentsInfo = ResourceInfo.Source(ResourceFrom.Gacha, "SeedPackOpen");

    private ChestPopup _popup;

    public IReadOnlyList<RewardType> Takes => [RewardType.Chest];

    public Task Showing => IsOpening ? _popup.Opening : Task.CompletedTask;

    private bool IsOpening => _popup.Exists() && !_popup.Opening.IsCompleted;

    private List<PendingReward> Unopened => storage.Data.chests.unopened;

    public void Initialize()
    {
        Unopened.RemoveAll(packs => !RewardData.TryRead(packs.reward, out _)); // a type that no longer exists
        signalBus.Subscribe<RewardClaimedSignal>(OnRewardClaimedSignal);
    }

    public bool HasReward() => Unopened.Count > 0;

    /// <summary>Lets the player open what was still closed when he left, and see the rest of what he has opened.</summary>
    /// <returns>Whether there was anything.</returns>
    public bool ShowUnopened()
    {
        var isAny = HasReward() || IsOpening;
        if (isAny)
            ShowPopup();
        return isAny;
    }

    /// <summary>The packs that are opened next.</summary>
    public RewardData GetNextReward() => RewardData.FromText(Unopened[0].reward);

    /// <summary>How many packs wait that look like the next one, itself included.</summary>
    public int CountLikeNext()
    {
        var next = GetNextReward().chest.GetRarity();
        return Unopened.Select(packs => RewardData.FromText(packs.reward)).Where(packs => packs.chest.GetRarity() == next).Sum(packs => packs.GetAmount());
    }

    /// <summary>Opens the next pack and gives its contents to the player. New cards come first, then rare ones.</summary>
    public List<PackReward> OpenNext()
    {
        var (packs, resourceInfo) = (GetNextReward(), Unopened[0].resourceInfo);
        Unopened.RemoveAt(0);
        if (packs.GetAmount() > 1)
        {
            var others = packs.ChangeAmount(amount => amount - 1);
            others.chest.gifts = [];
            Unopened.Insert(0, new() { reward = others.ToText(), resourceInfo = resourceInfo });
        }

        var rewards = Draw(packs.chest);
        var contents = rewards.ConvertAll(reward =>
            new PackReward(reward, reward.type == RewardType.Cards && !cardManager.IsUnlocked(reward.cards.card)));
        rewardManager.Claim(rewards, ContentsInfo);
        analytics.SeedPackOpened(new(
            chapterManager.EndlessLevelIndex, packs.chest.ChestSettings.rarity, analytics.GetRewardList(rewards), resourceInfo, "", 0));
        signalBus.Fire(new CardPackOpenedSignal());
        return [.. contents.OrderByDescending(content => content.IsNew)
            .ThenByDescending(content => RarityPriority.GetPriority(rewardManager.GetRewardRarity(content.Reward)))];
    }

    private void OnRewardClaimedSignal(RewardClaimedSignal signal)
    {
        if (signal.reward.type != RewardType.Chest || signal.reward.GetAmount() < 1)
            return;

        Unopened.Add(new() { reward = signal.reward.ToText(), resourceInfo = signal.resourceInfo });
        storage.SaveSoon();
        ShowPopup();
    }

    private void ShowPopup()
    {
        _popup = loop.Scene.Popup<ChestPopup>();
        if (!IsOpening || !_popup.Shown)
            _popup.Show();
    }
}

/// <param name="IsNew">The first card of a hero or sprinkler.</param>
public readonly record struct PackReward(RewardData Reward, bool IsNew)
{
    /// <summary>It is shown together with others of its kind.</summary>
    public bool IsKnown => Reward.type == RewardType.Cards
        ? !IsNew
        : Reward.currency.currency.type is CurrencyType.SeedToken or CurrencyType.Tool;
}
