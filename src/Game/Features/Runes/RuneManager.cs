namespace Core;

/// <summary>The player's runes: who wears them, what they are worth, and where they come from.</summary>
public sealed partial class RuneManager(
    SignalBus signalBus, IStorage storage, RunesRepository repository, ItemManager itemManager, FeatureUnlockManager featureUnlock)
    : IStatBonus, IRewardDrawer, IInitializable
{
    /// <summary>A place each, from left to right.</summary>
    public static readonly IReadOnlyList<RuneCategory> AllCategories = [RuneCategory.Power, RuneCategory.Ability, RuneCategory.Utility];

    private Dictionary<StatType, float> _bonuses; // of all equipped runes; null after a change

    public bool IsUnlocked => featureUnlock.IsUnlocked(GameFeature.Runes);

    public IReadOnlyList<RewardType> Takes => [RewardType.Rune, RewardType.RunePack];

    private IEnumerable<ItemSave> Saves => itemManager.GetSaves(ItemCategory.Runes);

    public void Initialize() => signalBus.Subscribe<RewardClaimedSignal>(OnRewardClaimed);

    /// <summary>Null if the player has no such rune.</summary>
    public RuneContext GetRuneContext(string saveId) => itemManager.GetSave(saveId) is { } save ? ContextOf(save) : null;

    /// <summary>All runes of the player, those that are worn too, the oldest first.</summary>
    public IEnumerable<RuneContext> GetRunes() => Saves.Select(ContextOf);

    public int GetOwnedCount(ItemIdentifier itemId) => Saves.Count(save => save.itemId == itemId);

    // Equipment

    public bool IsEquipped(string runeId) => storage.Data.runes.slots.Exists(slot => slot.runeId == runeId);

    /// <summary>Null if the place is empty.</summary>
    public RuneContext GetEquippedRune(RuneCategory category) =>
        storage.Data.runes.GetSlot(category).runeId is { } id ? GetRuneContext(id) : null;

    public IEnumerable<RuneContext> GetEquippedRunes() => AllCategories.Select(GetEquippedRune).Where(rune => rune != null);

    /// <summary>The power of all runes that are worn.</summary>
    public int GetTotalPower() => GetEquippedRunes().Sum(rune => repository.GetPower(rune.Grade));

    /// <summary>Puts a rune into its place. Whatever was there returns to the others.</summary>
    public bool Equip(string runeId)
    {
        if (GetRuneContext(runeId) is not { } rune)
            return false;

        SetSlot(rune.RuneCategory, runeId);
        return true;
    }

    public void Unequip(RuneCategory category)
    {
        if (storage.Data.runes.GetSlot(category).runeId != null)
            SetSlot(category, null);
    }

    float IStatBonus.GetStatBonus(BonusTarget target, StatType stat) => target.kind == BonusTargetKind.Hero ? GetStatBonus(stat) : 0;

    /// <summary>What the runes give to each hero, in whole percent.</summary>
    public float GetStatBonus(StatType stat)
    {
        _bonuses ??= StatsController.AllTypes.ToDictionary(type => type, type =>
            GetEquippedRunes().Sum(rune => rune.Data.GetBonus(type, rune.Grade.rarity, rune.CompletedMergeCount)));
        return _bonuses.GetValueOrDefault(stat);
    }

    // Finding runes

    /// <summary>Draws the runes of a pack.</summary>
    public List<RewardData> ResolveRunePack(RewardRunePack pack)
    {
        var pool = itemManager.Repository.Items
            .Where(rune => pack.category == RuneCategory.Undefined || rune.runeCategory == pack.category).ToList();
        if (pack.fromLocked && pool.FindAll(rune => GetOwnedCount(rune.id) == 0) is { Count: > 0 } unknown)
            pool = unknown;

        pool.Shuffle();
        if (pack.maxRuneVariety > 0)
            pool = [.. pool.Take(pack.maxRuneVariety)];
        return [.. Enumerable.Range(0, pack.GetAmount()).Select(_ => pool.GetRandom().id).CountBy(id => id).Select(drawn => new RewardData
        {
            type = RewardType.Rune,
            rune = new(drawn.Key, pack.rarity, pack.tier, drawn.Value),
        })];
    }

    List<RewardData> IRewardDrawer.Draw(RewardData reward) => reward.type == RewardType.RunePack ? ResolveRunePack(reward.runePack) : [reward];

    /// <returns>The <see cref="ItemSave.id"/> of each new rune.</returns>
    public IReadOnlyList<string> GrantRunes(IEnumerable<RuneRewardData> rewards)
    {
        var granted = rewards
            .SelectMany(reward => Enumerable.Repeat(reward, Math.Max(1, reward.amount)))
            .Select(reward => itemManager.AddItem(reward.itemId, 1, reward.rarity, reward.tier)?.id)
            .Where(id => id != null).ToList();
        if (granted.Count > 0)
        {
            storage.SaveSoon();
            signalBus.Fire(new RunesChangedSignal());
        }

        return granted;
    }

    private void OnRewardClaimed(RewardClaimedSignal signal)
    {
        if (signal.reward.type == RewardType.Rune)
            GrantRunes([signal.reward.rune]);
        else if (signal.reward.type == RewardType.RunePack)
            GrantRunes(ResolveRunePack(signal.reward.runePack).Select(reward => reward.rune));
    }

    private RuneContext ContextOf(ItemSave save) => itemManager.Repository.GetItem(save.itemId) is { } data
        ? new(save, data, repository.GetCompletedMergeCount(GradeOf(save)))
        : null;

    private void SetSlot(RuneCategory category, string runeId)
    {
        var slot = storage.Data.runes.GetSlot(category);
        if (slot.runeId != null && itemManager.GetSave(slot.runeId) is { } worn)
            worn.isNew = false;
        slot.runeId = runeId;
        _bonuses = null;
        storage.SaveSoon();
        signalBus.Fire(new RuneEquipmentChangedSignal());
    }
}
