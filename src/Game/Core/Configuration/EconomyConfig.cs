using Pelico.Sdk.Configuration;
using TobHelper;

[Config("economy")]
public sealed class EconomyConfig
{
    [LiveOpsValue("economy_group")] public int economyGroup;
}

/// <summary>Which of the tables for seed packs holds for this player.</summary>
public sealed class EconomyConfigProvider() : ConfigProvider<EconomyConfig>(new())
{
    public int EconomyGroup => Values.economyGroup;
}
