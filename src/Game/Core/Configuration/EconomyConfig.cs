using Pelico.Sdk.Configuration;
using TobHelper;

[Config("economy")]
public sealed class EconomyConfig
{
    [LiveOpsValue("economy_group")] public int economyGroup;
}

/// <summary>Which contents of the seed packs this player gets.</summary>
public sealed class EconomyConfigProvider() : ConfigProvider<EconomyConfig>(new())
{
    /// <summary>For code that is given no services.</summary>
    public static EconomyConfigProvider Instance => GameLoop.Current.Persistent.Services.Get<EconomyConfigProvider>();

    public int EconomyGroup => Values.economyGroup;
}
