using Pelico.Configuration;
using Pelico.Sdk.Configuration;
using TobHelper;

[Config("upgrade_costs")]
public sealed class UpgradeCostsConfig
{
    [LiveOpsValue("upgrade_costs_soldier_common")] public PelicoUpgradeCosts soldierCommon;
    [LiveOpsValue("upgrade_costs_soldier_uncommon")] public PelicoUpgradeCosts soldierUncommon;
    [LiveOpsValue("upgrade_costs_soldier_rare")] public PelicoUpgradeCosts soldierRare;
    [LiveOpsValue("upgrade_costs_soldier_epic")] public PelicoUpgradeCosts soldierEpic;
    [LiveOpsValue("upgrade_costs_soldier_legendary")] public PelicoUpgradeCosts soldierLegendary;
    [LiveOpsValue("upgrade_costs_soldier_mythical")] public PelicoUpgradeCosts soldierMythical;
    [LiveOpsValue("upgrade_costs_sprinkler_common")] public PelicoUpgradeCosts sprinklerCommon;
    [LiveOpsValue("upgrade_costs_sprinkler_uncommon")] public PelicoUpgradeCosts sprinklerUncommon;
    [LiveOpsValue("upgrade_costs_sprinkler_rare")] public PelicoUpgradeCosts sprinklerRare;
    [LiveOpsValue("upgrade_costs_sprinkler_epic")] public PelicoUpgradeCosts sprinklerEpic;
    [LiveOpsValue("upgrade_costs_sprinkler_legendary")] public PelicoUpgradeCosts sprinklerLegendary;
    [LiveOpsValue("upgrade_costs_sprinkler_mythical")] public PelicoUpgradeCosts sprinklerMythical;
}

/// <summary>Prices of upgrades that replace those of the collection. A table that is absent replaces nothing.</summary>
public sealed class UpgradeCostsConfigProvider() : ConfigProvider<UpgradeCostsConfig>(new())
{
    public PelicoUpgradeCosts SoldierCommon => Values.soldierCommon;
    public PelicoUpgradeCosts SoldierUncommon => Values.soldierUncommon;
    public PelicoUpgradeCosts SoldierRare => Values.soldierRare;
    public PelicoUpgradeCosts SoldierEpic => Values.soldierEpic;
    public PelicoUpgradeCosts SoldierLegendary => Values.soldierLegendary;
    public PelicoUpgradeCosts SoldierMythical => Values.soldierMythical;
    public PelicoUpgradeCosts SprinklerCommon => Values.sprinklerCommon;
    public PelicoUpgradeCosts SprinklerUncommon => Values.sprinklerUncommon;
    public PelicoUpgradeCosts SprinklerRare => Values.sprinklerRare;
    public PelicoUpgradeCosts SprinklerEpic => Values.sprinklerEpic;
    public PelicoUpgradeCosts SprinklerLegendary => Values.sprinklerLegendary;
    public PelicoUpgradeCosts SprinklerMythical => Values.sprinklerMythical;
}
