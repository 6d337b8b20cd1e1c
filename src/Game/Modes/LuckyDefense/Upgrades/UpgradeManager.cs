namespace Sproutmere.LuckyDefense;

/// <summary>What the player improves during a battle. The next one begins anew.</summary>
public sealed class UpgradeManager(LuckyDefenseSettings settings, HeroPool heroes, CurrencyManager currencies)
{
    private const string UpgradeResourceId = "UPGRADE";

    private readonly Dictionary<UpgradeType, int> _levels = settings.Upgrades.ToDictionary(upgrade => upgrade.Type, _ => 1);

    private readonly Dictionary<Rarity, float> _factors = [];

    public event Action<UpgradeData> Upgraded;

    /// <summary>Whether the player has bought one in this battle.</summary>
    public bool HasAny => _levels.Values.Any(level => level > 1);

    /// <summary>From 1.</summary>
    public int GetLevel(UpgradeType type) => _levels.GetValueOrDefault(type);

    public UpgradeData GetData(UpgradeType type) => settings.Upgrades.First(upgrade => upgrade.Type == type);

    public int GetCurrentCost(UpgradeType type) => GetData(type).GetCost(GetLevel(type));

    public bool IsMaxLevel(UpgradeType type) => type == UpgradeType.Summon_Rate && GetLevel(type) >= SummonSettings.MaxLevel;

    /// <summary>Who can gain from it: the player's heroes, or all if he has none. Nobody for the odds.</summary>
    public IEnumerable<SoldierType> GetHeroes(UpgradeType type) => heroes.GetTypes(GetData(type).AffectedRarities);

    /// <summary>Whether the player has anybody who would gain from it.</summary>
    public bool HasAvailableHero(UpgradeType type) => type == UpgradeType.Summon_Rate || GetData(type).AffectedRarities.Any(heroes.HasHero);

    public bool CanAfford(UpgradeType type) => currencies.HasLevelEarn(GetData(type).CostCurrency, GetCurrentCost(type));

    /// <summary>How much more damage heroes of a rarity do, and how much faster they are.</summary>
    public float GetFactor(Rarity rarity) => _factors.GetValueOrDefault(rarity, 1);

    public bool TryUpgrade(UpgradeType type)
    {
        if (!HasAvailableHero(type) || IsMaxLevel(type) || !CanAfford(type))
            return false;

        var sink = ResourceInfo.Sink(ResourceSink.LuckyDefense, $"{UpgradeResourceId}_{type}");
        currencies.RemoveForLevel(GetData(type).CostCurrency, GetCurrentCost(type), sink, isSaving: false);
        _levels[type]++;
        foreach (var rarity in GetData(type).AffectedRarities)
            _factors[rarity] = GetFactor(rarity) * GetData(type).StatMultiplier;
        AudioManager.Instance.PlaySound(AudioType.UpgradeButton);
        Upgraded?.Invoke(GetData(type));
        return true;
    }
}
