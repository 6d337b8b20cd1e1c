namespace Core;

/// <summary>
/// Opens rune chests: free ones from time to time, bought ones and those that were won. The runes belong to the player at once;
/// what opens on the screen is only shown.
/// </summary>
public sealed class RuneChestManager(
    RuneChestsRepository repository, RuneManager runeManager, IStorage storage, SignalBus signalBus, GameLoop loop)
    : IInitializable, IRewardOpener
{
    private RunePackPopup _popup;

    public IReadOnlyList<RuneChestSettings> Chests => repository.Chests;

    public IReadOnlyList<RewardType> Takes => [RewardType.RuneChest];

    /// <summary>Ends when the player has seen the contents of all chests.</summary>
    public Task Showing => _popup.Exists() && _popup.Shown ? loop.Waits.While(() => _popup.Shown, _popup) : Task.CompletedTask;

    private DateTime Now => loop.Clock.UtcNow;

    public void Initialize() => signalBus.Subscribe<RewardClaimedSignal>(OnRewardClaimed);

    public bool IsFreeReady(RuneChestSettings chest) => chest.HasFree && GetFreeRemainingSeconds(chest) <= 0;

    /// <summary>0 when it is ready.</summary>
    public float GetFreeRemainingSeconds(RuneChestSettings chest)
    {
        var remaining = SaveOf(chest).lastFreeClaimAt.AddHours(chest.freeCooldownHours) - Now;
        return MathF.Max(0, (float)remaining.TotalSeconds);
    }

    /// <summary>How many chests can be opened for nothing now.</summary>
    public int GetFreeReadyCount() => Chests.Count(IsFreeReady);

    /// <returns>False if it is too early.</returns>
    public bool OpenFree(RuneChestSettings chest, ResourceInfo resourceInfo)
    {
        if (!IsFreeReady(chest))
            return false;

        SaveOf(chest).lastFreeClaimAt = Now;
        Open(chest, chest.freeBatchSize, default, resourceInfo);
        return true;
    }

    /// <summary>Opens what the player has paid for.</summary>
    public void Open(RuneChestSettings chest, RuneChestBatchOption option, ResourceInfo resourceInfo) =>
        Open(chest, option.batchSize, option.cost, resourceInfo);

    private void Open(RuneChestSettings chest, int batchSize, Currency cost, ResourceInfo resourceInfo)
    {
        var runes = Enumerable.Range(0, batchSize).SelectMany(_ => RollRune(chest)).ToList();
        SaveOf(chest).openCount += batchSize;
        var found = runeManager.GrantRunes(runes);
        signalBus.Fire(new RuneChestOpenedSignal(chest.type, batchSize, cost, found, resourceInfo));
        _popup = loop.Scene.Popup<RunePackPopup>();
        _popup.Reveal(chest.type, found);
    }

    private IEnumerable<RuneRewardData> RollRune(RuneChestSettings chest)
    {
        var drops = chest.AllDrops.DefaultIfEmpty(new()).ToList(); // the player has paid
        var drop = drops.GetWeightedRandom(drop => (int)MathF.Round(drop.chance * 100));
        var pack = new RewardRunePack(drop.category, drop.grade.rarity, drop.grade.tier, 0, false, 0, 0, 1, drop.fromLocked);
        return runeManager.ResolveRunePack(pack).Select(reward => reward.rune);
    }

    private RuneChestSave SaveOf(RuneChestSettings chest) => storage.Data.runeChests.GetSave(chest.type);

    private void OnRewardClaimed(RewardClaimedSignal signal)
    {
        if (signal.reward.type == RewardType.RuneChest)
            Open(signal.reward.runeChest.chest, signal.reward.runeChest.GetRolls(), default, signal.resourceInfo);
    }
}

/// <param name="batchSize">The number of runes.</param>
/// <param name="cost">What the player paid, or nothing.</param>
/// <param name="saveIds">The new runes, by <see cref="ItemSave.id"/>.</param>
public readonly record struct RuneChestOpenedSignal(
    RuneChestType type, int batchSize, Currency cost, IReadOnlyList<string> saveIds, ResourceInfo resourceInfo);
