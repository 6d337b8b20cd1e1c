using Core;

namespace Sproutmere;

/// <summary>What the player finds beside battles and modes, and what listens to all of them.</summary>
public sealed class FeaturesInstaller : IInstaller
{
    public void Install(Bindings bindings)
    {
        bindings.Install(new RunesInstaller());
        bindings.Install(new ArtifactsInstaller());
        bindings.Install(new MissionsInstaller());
        bindings.Install(new DailyInstaller());
        bindings.Single<AccountDialogs>();
        bindings.Single<RateUsManager>();
        bindings.Instance(NotificationRepository.Read());
        bindings.Single<NotificationManager>();
        bindings.Instance(BattlePassSettings.Read());
        bindings.Single<BattlePassManager>();
        bindings.Single<TreasureAnalyticsListener>();
        bindings.Single<RuneLoadout>();
        bindings.Single<ArtifactLoadout>();
        bindings.Single<MissionTrackers>();
    }
}
