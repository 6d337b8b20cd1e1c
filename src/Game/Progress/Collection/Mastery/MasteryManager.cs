namespace Sproutmere;

/// <summary>Knows what each hero has learnt by its level: a skill, stronger stats, perks of higher rarities.</summary>
public sealed class MasteryManager(IStorage storage, SoldierRepository repository, SignalBus signalBus) : IStatBonus, IInitializable
{
    private readonly MasteryRepository _masteryRepository = MasteryRepository.Read();
    private readonly Dictionary<SoldierType, IReadOnlyList<MasteryTier>> _ladders = [];

    public void Initialize() => signalBus.Subscribe<SoldierUpgradedSignal>(OnSoldierUpgraded);

    /// <summary>The tiers of a hero, the lowest first.</summary>
    public IReadOnlyList<MasteryTier> GetTiers(SoldierType type) =>
        _ladders.TryGetValue(type, out var tiers) ? tiers : _ladders[type] = _masteryRepository.GetTiers(repository.GetInfo(type));

    public IEnumerable<MasteryTier> GetUnlockedTiers(SoldierType type, int level) =>
        GetTiers(type).Where(tier => tier.requiredLevel <= level);

    /// <summary>Whether the hero uses its skill in battle.</summary>
    public bool HasUnlockedSkill(SoldierType type) => GetLevel(type) >= GetSkillUnlockLevel(type);

    public int GetSkillUnlockLevel(SoldierType type) => repository.GetInfo(type).skillLevel;

    /// <summary>A rarity that no tier unlocks is open to everyone.</summary>
    public bool IsPerkRarityUnlocked(SoldierType type, PerkRarity rarity)
    {
        var gates = GetTiers(type).Where(tier => tier.type == MasteryRewardType.UnlockPerkRarity).ToList();
        return gates.All(gate => gate.unlockedPerkRarity != rarity)
            || gates.Any(gate => gate.requiredLevel <= GetLevel(type) && gate.unlockedPerkRarity >= rarity);
    }

    /// <summary>Whole percent.</summary>
    public float GetStatBonus(SoldierType type, StatType stat) => GetStatBonus(type, stat, GetLevel(type));

    public float GetStatBonus(SoldierType type, StatType stat, int level) => GetUnlockedTiers(type, level)
        .Where(tier => tier.type == MasteryRewardType.StatBonus && tier.statTypes.Contains(stat))
        .Sum(tier => tier.percent);

    float IStatBonus.GetStatBonus(BonusTarget target, StatType stat) =>
        target.kind == BonusTargetKind.Hero && !stat.IsPercentage() ? GetStatBonus(target.hero, stat) : 0;

    private int GetLevel(SoldierType type) => storage.Data.soldier.GetSave(type).level;

    private void OnSoldierUpgraded(SoldierUpgradedSignal signal)
    {
        foreach (var tier in GetTiers(signal.type).Where(tier => tier.requiredLevel == signal.level))
            signalBus.Fire(new MasteryUnlockedSignal(signal.type, tier));
    }
}

/// <summary>A hero has reached a mastery tier.</summary>
public readonly record struct MasteryUnlockedSignal(SoldierType CharacterType, MasteryTier Reward);
