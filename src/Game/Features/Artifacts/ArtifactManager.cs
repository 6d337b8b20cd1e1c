namespace TobHelper;

/// <summary>The player's artifacts: digs them up, upgrades them, and gives their bonuses to the player's side.</summary>
public sealed class ArtifactManager(
    SignalBus signalBus, IStorage storage, ArtifactsRepository repository, CurrencyManager currencyManager, Cashier cashier,
    FeatureUnlockManager featureUnlock, Clock clock)
    : IStatBonus, IRewardTaker, IInitializable
{
    private bool _isFreePullReminderSeen; // since the game was started

    public bool IsActive => featureUnlock.IsUnlocked(GameFeature.Artifacts);

    public int TotalPullCount => Saved.totalPullCount;

    public IReadOnlyList<RewardType> Takes => [RewardType.Artifact];

    private ArtifactStorage Saved => storage.Data.artifacts;

    public void Initialize() => signalBus.Subscribe<RewardClaimedSignal>(OnRewardClaimed);

    // Collection

    /// <summary>Null if the player doesn't have it.</summary>
    public ArtifactSave GetSave(string artifactId) => Saved.saves.Find(save => save.artifactId == artifactId);

    public IReadOnlyList<ArtifactSave> GetAllOwned() => Saved.saves;

    public int GetTotalArtifactLevel() => Saved.saves.Sum(save => save.level);

    public bool HasNew() => Saved.saves.Exists(save => save.isNew);

    /// <summary>Whether the player has it at its highest level, and can't find it again.</summary>
    public bool IsCapped(ArtifactDefinition artifact) => GetSave(artifact.id)?.level >= repository.GetMaxLevel(artifact);

    /// <summary>The player has looked at it.</summary>
    public void MarkSeen(string artifactId)
    {
        if (GetSave(artifactId) is not { isNew: true } save)
            return;

        save.isNew = false;
        Change();
    }

    // Pulls

    /// <summary>Whether there is anything left to find.</summary>
    public bool HasAnyPullable() => repository.Artifacts.Any(artifact => !IsCapped(artifact));

    /// <summary>The player has paid for it.</summary>
    public IReadOnlyList<ArtifactPullResult> PullArtifacts(ArtifactPullBatchOption option) =>
        Pull(option.batchSize, isRewardedAd: false, option.cost);

    /// <summary>The player has watched an ad for it.</summary>
    /// <returns>Nothing if it is too early.</returns>
    public IReadOnlyList<ArtifactPullResult> PullFree()
    {
        if (!IsFreePullReady())
            return [];

        Saved.lastFreePullTime = clock.UtcNow;
        _isFreePullReminderSeen = false;
        return Pull(repository.FreePullBatchOption.batchSize, isRewardedAd: true, default);
    }

    /// <summary>Whether the player can pull for an ad.</summary>
    public bool IsFreePullReady() =>
        repository.FreePullBatchOption != null && GetFreePullTimeRemaining() == TimeSpan.Zero && HasAnyPullable();

    public TimeSpan GetFreePullTimeRemaining()
    {
        var remaining = Saved.lastFreePullTime.AddHours(repository.FreePullCooldownHours) - clock.UtcNow;
        return remaining > TimeSpan.Zero ? remaining : TimeSpan.Zero;
    }

    /// <summary>Whether the player could pull now but may not know.</summary>
    public bool HasPullNotification() => IsActive && HasAnyPullable()
        && (currencyManager.Has(repository.PaidPullBatchOptions[0].cost) || IsFreePullReady() && !_isFreePullReminderSeen);

    public void MarkFreePullReminderSeen() => _isFreePullReminderSeen = IsFreePullReady();

    // Upgrades

    /// <summary>The price of the next level, or null if there is none.</summary>
    public UpgradeStep? GetUpgrade(ArtifactDefinition artifact)
    {
        var upgrades = repository.Rarities[artifact.rarity].upgrades;
        var level = GetSave(artifact.id)?.level ?? 1;
        return level < repository.GetMaxLevel(artifact) ? upgrades[Math.Min(level, upgrades.Count) - 1] : null;
    }

    public Currency GetUpgradeCost(ArtifactDefinition artifact) => (GetUpgrade(artifact) ?? default).PriceIn(repository.UpgradeCurrency);

    public bool HasEnoughDuplicates(ArtifactDefinition artifact) =>
        GetSave(artifact.id) is { } save && save.duplicateProgress >= GetUpgrade(artifact)?.Cards;

    public bool CanUpgrade(ArtifactDefinition artifact) =>
        HasEnoughDuplicates(artifact) && currencyManager.Has(GetUpgradeCost(artifact));

    public bool CanUpgradeAny() => repository.Artifacts.Any(CanUpgrade);

    /// <returns>False if something is missing. If it is money, the player has been told.</returns>
    public bool UpgradeArtifact(ArtifactDefinition artifact)
    {
        var cost = GetUpgradeCost(artifact);
        if (!HasEnoughDuplicates(artifact) || !cashier.TryPay(cost, ResourceInfo.Sink(ResourceSink.ArtifactUpgrade, artifact.id)))
            return false;

        var (save, duplicates) = (GetSave(artifact.id), GetUpgrade(artifact).Value.Cards);
        save.level++;
        save.duplicateProgress = IsCapped(artifact) ? 0 : save.duplicateProgress - duplicates;
        signalBus.Fire(new ArtifactUpgradedSignal(artifact.id, save.level - 1, save.level, duplicates, save.duplicateProgress, cost));
        Change();
        return true;
    }

    // Bonuses

    public float GetStatBonus(BonusTarget target, StatType stat)
    {
        var bonus = 0f;
        foreach (var save in Saved.saves)
        {
            if (repository.Get(save.artifactId) is { } artifact && artifact.targetStat == stat && artifact.Reaches(target))
                bonus += artifact.GetValue(save.level);
        }

        return MathF.Min(bonus, repository.HardCaps.GetValueOrDefault(stat, float.MaxValue));
    }

    private List<ArtifactPullResult> Pull(int batchSize, bool isRewardedAd, Currency cost)
    {
        var results = Enumerable.Range(0, batchSize).TakeWhile(_ => HasAnyPullable()).Select(_ => PullOne()).ToList();
        signalBus.Fire(new ArtifactPullCompletedSignal(batchSize, isRewardedAd, cost, results));
        Change();
        return results;
    }

    private ArtifactPullResult PullOne()
    {
        var number = ++Saved.totalPullCount;
        var minimum = repository.GetGuaranteedMinimumRarity(number);
        var left = repository.Artifacts.Where(artifact => !IsCapped(artifact)).ToLookup(artifact => artifact.rarity);
        var rarities = left.Select(group => group.Key).OrderBy(RarityPriority.GetPriority).ToList();
        var good = rarities.FindAll(rarity => RarityPriority.GetPriority(rarity) >= RarityPriority.GetPriority(minimum));
        var rarity = good.Count == 0 ? rarities[^1] : good.GetWeightedRandom(candidate => repository.Rarities[candidate].dropRate);
        var found = left[rarity].ToList().GetWeightedRandom(artifact => artifact.pullWeight);
        return new(found, number, minimum, Add(found));
    }

    /// <returns>Whether the player had none of it before.</returns>
    private bool Add(ArtifactDefinition artifact)
    {
        var save = GetSave(artifact.id);
        if (save == null)
            Saved.saves.Add(new() { artifactId = artifact.id });
        else if (!IsCapped(artifact))
            save.duplicateProgress++;
        return save == null;
    }

    private void OnRewardClaimed(RewardClaimedSignal signal)
    {
        if (signal.reward.type != RewardType.Artifact)
            return;

        Add(signal.reward.artifact.definition);
        Change();
    }

    private void Change()
    {
        storage.SaveSoon();
        signalBus.Fire(new ArtifactsChangedSignal());
    }
}
