using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>The player's sprinklers, and the stats with which they are placed on the board.</summary>
public sealed class SprinklerManager(
    IStorage storage, SignalBus signalBus, ChapterManager chapterManager, CurrencyManager currencyManager,
    SprinklerRepository repository, CardManager cardManager, UpgradeCosts upgradeCosts,
    IReadOnlyList<IStatBonus> bonuses)
    : RosterManager<SprinklerType, SprinklerInfo>(storage, signalBus, chapterManager, currencyManager, cardManager)
{
    private static readonly StatType[] AllStats = [.. Enum.GetValues<StatType>().Where(type => type != StatType.Undefined)];

    public SprinklerRepository Repository => repository;

    protected override RosterStorage<SprinklerType> Saved => Storage.Data.sprinkler;
    protected override IReadOnlyList<SprinklerInfo> AllInfos => repository.Infos;
    protected override ResourceSink UpgradeSink => ResourceSink.SprinklerUpgrade;
    protected override ResourceSink UnlockSink => ResourceSink.SprinklerUnlock;

    /// <summary>The numbers of a sprinkler that is put on the board. Bonuses also give it stats that its table lacks.</summary>
    /// <param name="isPvPEnemy">One of the opponent: as strong as the player's own, but without the bonuses.</param>
    public StatsController CreateStatsController(PlaceableSettings settings, bool isPvPEnemy = false)
    {
        var controller = new StatsController(settings.sprinklerStats.Get(GetLevel(settings.sprinklerType)));
        if (!isPvPEnemy)
            controller.AddBonuses(bonuses, new(BonusTargetKind.Sprinkler), AllStats);
        return controller;
    }

    public override SprinklerInfo GetInfo(SprinklerType type) => repository.GetInfo(type);

    public PlaceableSettings GetSettings(SprinklerType type) => repository.GetSettings(type);

    /// <summary>A sprinkler without a highest level can be upgraded for ever.</summary>
    public override bool IsMaxed(SprinklerType type) =>
        GetStats(type).MaxLevel is > 0 and var highest && GetLevel(type) >= highest;

    public override CurrencyCardCostPair GetCurrentUpgradeCost(SprinklerType type) =>
        upgradeCosts.GetSprinklerCost(GetInfo(type).rarity, GetLevel(type));

    protected override StatsContainer GetStats(SprinklerType type) => GetSettings(type).sprinklerStats;

    protected override int GetSaleLevel(SprinklerType type) => GetInfo(type).unlockLevel;

    protected override bool CanPay(SprinklerType type, CurrencyCardCostPair cost, out string message)
    {
        var hasCurrency = HasUpgradeCurrency(cost.currencyCost);
        message = hasCurrency ? "" : LocalizationService.Get(not_enough_currency);
        return hasCurrency && HasCards(type, cost, out message);
    }

    protected override void FireUnlocked(SprinklerType type, ResourceInfo resourceInfo) =>
        SignalBus.Fire(new SprinklerUnlockedSignal(type, resourceInfo));

    protected override void FireUpgraded(SprinklerType type, int level, string reference) =>
        SignalBus.Fire(new SprinklerUpgradedSignal(type, level, reference));

    protected override void OnCardChangedSignal(CharacterCardChangedSignal signal)
    {
        if (signal.cardType == CardType.Sprinkler)
            Unlock((SprinklerType)signal.type, signal.resourceInfo, out _);
    }
}
