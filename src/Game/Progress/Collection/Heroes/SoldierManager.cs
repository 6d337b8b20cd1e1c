namespace TobHelper;

/// <summary>The player's heroes, and the stats with which heroes and enemies enter a battle.</summary>
public sealed class SoldierManager(
    IStorage storage, SignalBus signalBus, ChapterManager chapterManager, CurrencyManager currencyManager,
    SoldierRepository repository, CardManager cardManager, UpgradeCosts upgradeCosts, DynamicDifficultyManager difficultyManager,
    MasteryManager masteryManager, HeroSkinsManager heroSkinsManager, GameModeManager gameModeManager,
    IReadOnlyList<IStatBonus> bonuses)
    : RosterManager<SoldierType, SoldierInfo>(storage, signalBus, chapterManager, currencyManager, cardManager)
{
    /// <summary>Less than this can't be bought, so a smaller shortfall is ignored.</summary>
    private const float MinimumConvertibleSeedTokenNeed = 1;

    public SoldierRepository Repository => repository;

    protected override RosterStorage<SoldierType> Saved => Storage.Data.soldier;
    protected override IReadOnlyList<SoldierInfo> AllInfos => repository.Infos;
    protected override ResourceSink UpgradeSink => ResourceSink.CharacterUpgrade;
    protected override ResourceSink UnlockSink => ResourceSink.CharacterUnlock;

    // Battle

    /// <summary>The stats of a fighter that enters the battle.</summary>
    /// <param name="isPvPEnemy">A hero of the opponent: as strong as the player's own, but without the bonuses.</param>
    public StatsController CreateStatsController(SoldierSettings settings, bool isPvPEnemy = false)
    {
        if (settings is EnemySettings)
            return new(settings.stats, GetEnemyLevel(), difficultyManager.GetCurrentFactor(), GetEnemyDifficultyMultiplier());

        var level = GetLevel(settings.type);
        return isPvPEnemy
            ? new(settings.stats.Get(level), GetEnemyDifficultyMultiplier())
            : CreatePlayerStatsController(settings, level);
    }

    /// <summary>The stats of one of the player's heroes.</summary>
    public StatsController CreatePlayerStatsController(SoldierSettings settings, int level)
    {
        var stats = settings.stats.Get(level);
        var controller = new StatsController(stats);
        var hero = new BonusTarget(BonusTargetKind.Hero, settings.type, GetInfo(settings.type).@class, settings.attackType);
        controller.AddBonuses(bonuses, hero, stats.Select(stat => stat.type));
        return controller;
    }

    public int GetEnemyLevel()
    {
        if (gameModeManager.Get(GameManager.Mode)?.EnemyLevel is { } level)
            return level;

        var levelsBeyond = ChapterManager.EndlessLevelIndex - ChapterManager.GetTotalLevelCount();
        if (levelsBeyond <= 0)
            return ChapterManager.GetCurrentLevelData().stageSettings.EnemyLevel;

        var last = ChapterManager.GetLastChapterData().GetLastLevel().stageSettings.EnemyLevel;
        return last + (levelsBeyond - 1) / ChapterManager.EnemyLevelIncreaseInterval * ChapterManager.EnemyLevelIncreaseAmount;
    }

    // Collection

    public override SoldierInfo GetInfo(SoldierType type) => repository.GetInfo(type);

    public SoldierSettings GetSettings(SoldierType type) => repository.GetSettings(type);

    /// <summary>How the hero looks in the skin that the player chose, or in the given one.</summary>
    public VariantInfo GetVariantInfo(SoldierType type, int? variantIndex = null) =>
        heroSkinsManager.GetInfo(type, variantIndex ?? heroSkinsManager.GetVariantIndex(type));

    public bool IsPlayer(SoldierType type) => GetInfo(type).type != SoldierType.Undefined;

    public bool IsPurchaseOnly(SoldierType type) => GetInfo(type).isPurchaseOnly;

    public Rarity GetHighestUnlockedRarity() =>
        GetUnlockeds().Select(type => GetInfo(type).rarity).Append(Rarity.Common).MaxBy(RarityPriority.GetPriority);

    /// <summary>Whether wild cards would bring the hero's next level closer.</summary>
    public bool CanUseUniversalCards(SoldierType type) =>
        IsUnlocked(type) && !IsMaxed(type) && !IsUpgradableCard(type) && CardManager.HasUniversal(CardType.Soldier, GetInfo(type).rarity, 1);

    public override bool IsMaxed(SoldierType type) => GetLevel(type) >= repository.MaxUpgradeLevel;

    public override CurrencyCardCostPair GetCurrentUpgradeCost(SoldierType type) =>
        upgradeCosts.GetHeroCost(GetInfo(type).rarity, GetLevel(type));

    public override bool HasUpgradeCurrency(Currency cost) =>
        base.HasUpgradeCurrency(cost) || CanIgnoreSubUnitSeedTokenShortfall(cost);

    public override float GetStatCurrentValue(SoldierType type, StatType stat) =>
        base.GetStatCurrentValue(type, stat) * (1 + masteryManager.GetStatBonus(type, stat) / 100);

    public override float GetStatUpgradedValue(SoldierType type, StatType stat) =>
        base.GetStatUpgradedValue(type, stat) * (1 + masteryManager.GetStatBonus(type, stat, GetLevel(type) + 1) / 100);

    public float GetStatNextValueDifference(SoldierType type, StatType stat) =>
        GetStatNextValue(type, stat) - GetStatValue(type, stat, GetLevel(type));

    public bool IsStatUpgradable(SoldierType type, StatType stat) => GetStatNextValueDifference(type, stat) > 0;

    protected override StatsContainer GetStats(SoldierType type) => GetSettings(type).stats;

    protected override bool CanPay(SoldierType type, CurrencyCardCostPair cost, out string message)
    {
        if (!HasCards(type, cost, out message))
            return false;
        if (HasUpgradeCurrency(cost.currencyCost))
            return true;

        if (cost.currencyCost.type != CurrencyType.SeedToken)
        {
            message = LocalizationService.Get(LocalizationKey.not_enough_currency);
            return false;
        }

        SignalBus.Fire(new OpenConversionPopupSignal(GetLevel(type), cost.currencyCost.amount, GetInfo(type).rarity));
        return false;
    }

    protected override void FireUnlocked(SoldierType type, ResourceInfo resourceInfo) =>
        SignalBus.Fire(new SoldierUnlockedSignal(type, resourceInfo));

    protected override void FireUpgraded(SoldierType type, int level, string reference) =>
        SignalBus.Fire(new SoldierUpgradedSignal(type, level, reference));

    protected override void OnCardChangedSignal(CharacterCardChangedSignal signal)
    {
        if (signal.cardType == CardType.Soldier)
            Unlock((SoldierType)signal.type, signal.resourceInfo, out _);
    }

    private bool CanIgnoreSubUnitSeedTokenShortfall(Currency cost) =>
        cost.type == CurrencyType.SeedToken && cost.amount - CurrencyManager.Get(cost.type) < MinimumConvertibleSeedTokenNeed;

    private float GetEnemyDifficultyMultiplier() => gameModeManager.GetEnemyDifficultyMultiplier(GameManager.Mode);
}
