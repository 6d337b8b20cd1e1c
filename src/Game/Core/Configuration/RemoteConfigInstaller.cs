using Pelico.Sdk.LiveOps;
using Pelico.Sdk.Metrics;
using PelicoGames.PelicoNest;

namespace TobHelper;

/// <summary>The publisher's services and the sections of the configuration that the game reads.</summary>
public sealed class RemoteConfigInstaller : IInstaller
{
    public void Install(Bindings bindings)
    {
        bindings.Single(PelicoNestManifestConfiguration.Read);
        bindings.Single<Identifiers>();
        bindings.Single<SegmentationIdentifiers>();
        bindings.Single<PrivacyService>();
        bindings.Single<MetricsService>();
        bindings.Single<LiveOpsService>();
        bindings.Single<DvrDatabase>();
        bindings.Single<PelicoNest>();
        bindings.Single<AdvertisementConfigProvider>();
        bindings.Single<RateUsConfigProvider>();
        bindings.Single<EconomyConfigProvider>();
        bindings.Single<GameplayConfigProvider>();
        bindings.Single<RewardPacksConfigProvider>();
        bindings.Single<UpgradeCostsConfigProvider>();
        bindings.Single<SegmentationConfigProvider>();
        bindings.Single<SideModesConfigProvider>();
        bindings.Single<RemoteConfigService>();
    }
}
