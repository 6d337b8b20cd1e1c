using Pelico.Sdk.Configuration;

namespace TobHelper;

/// <summary>The sections of the configuration that the game reads.</summary>
public sealed class RemoteConfigInstaller : IInstaller
{
    public void Install(Bindings bindings)
    {
        Config.Initialize();
        bindings.Single<AdvertisementConfigProvider>();
        bindings.Single<RateUsConfigProvider>();
        bindings.Single<EconomyConfigProvider>();
        bindings.Single<GameplayConfigProvider>();
        bindings.Single<RewardPacksConfigProvider>();
        bindings.Single<UpgradeCostsConfigProvider>();
        bindings.Single<SegmentationConfigProvider>();
        bindings.Single<SideModesConfigProvider>();
    }
}
