using Pelico.Sdk.Configuration;
using TobHelper;

[Config("segmentation")]
public sealed class SegmentationConfig
{
    [LiveOpsValue("game_speed_rv_enabled")] public bool gameSpeedRVEnabled;
    [LiveOpsValue("reroll_coin_rv_enabled")] public bool rerollCoinRVEnabled;
    [LiveOpsValue("store_selection_item_rv_enabled")] public bool storeSelectionItemRVEnabled;
    [LiveOpsValue("hammer_rv_enabled")] public bool hammerRVEnabled;
    [AtLeast(0)] [LiveOpsValue("hammer_cost")] public int hammerCost;
    [LiveOpsValue("shovel_rv_enabled")] public bool shovelRVEnabled;
    [AtLeast(0)] [LiveOpsValue("shovel_cost")] public int shovelCost;
}

/// <summary>What players can get for watching an ad, and what the tools cost in gems.</summary>
public sealed class SegmentationConfigProvider() : ConfigProvider<SegmentationConfig>(new()
{
    gameSpeedRVEnabled = true,
    rerollCoinRVEnabled = true,
    storeSelectionItemRVEnabled = true,
    hammerRVEnabled = true,
    hammerCost = 20,
    shovelRVEnabled = true,
    shovelCost = 20,
})
{
    public bool GameSpeedRVEnabled => Values.gameSpeedRVEnabled;
    public bool RerollCoinRVEnabled => Values.rerollCoinRVEnabled;
    public bool StoreSelectionItemRVEnabled => Values.storeSelectionItemRVEnabled;
    public bool HammerRVEnabled => Values.hammerRVEnabled;
    public int HammerCost => Values.hammerCost;
    public bool ShovelRVEnabled => Values.shovelRVEnabled;
    public int ShovelCost => Values.shovelCost;
}
