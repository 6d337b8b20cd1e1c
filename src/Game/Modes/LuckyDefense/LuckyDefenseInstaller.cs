namespace Sproutmere.LuckyDefense;

/// <summary>
/// Start here: enemies walk in circles, and luck decides who fights them. The mode has a map that one climbs
/// (<see cref="LuckyDefenseMapView"/>) and battles, which the clock of <see cref="WaveManager"/> drives.
/// </summary>
public sealed class LuckyDefenseInstaller : IInstaller
{
    public void Install(Bindings bindings) => bindings.Single<LuckyDefenseManager>();
}

/// <summary>What the map and the battles have.</summary>
public sealed class LuckyDefenseRewardsInstaller : IInstaller
{
    public void Install(Bindings bindings)
    {
        bindings.Instance(LuckyDefenseSettings.Read());
        bindings.Instance(LevelRepository.Read());
        bindings.Single<TowerGround>();
        bindings.Single<LuckyDefenseRewardManager>();
        bindings.Single<LuckyDefenseDailyWinRewardManager>();
    }
}

public sealed class LuckyDefenseSceneInstaller : IInstaller
{
    public static IEnumerable<SceneObject> Parts() =>
    [
        .. CombatInstaller.Parts(),
        new TowerField().Put(),
        new SlotsController().Put(),
        SlotMarks.Template(),
        LuckyDefensePanel.Template(),
        LuckyDefenseFinishPanel.Template(),
        LuckyDefenseFailPanel.Template(),
    ];

    public void Install(Bindings bindings)
    {
        bindings.Install(new CombatInstaller(new() { IsSaved = false }), new LuckyDefenseRewardsInstaller());
        bindings.Single<LevelManager>();
        bindings.Single<EnemyManager>();
        bindings.Single<WaveManager>();
        bindings.Single<HeroManager>();
        bindings.Single<HeroPool>();
        bindings.Single<UpgradeManager>();
        bindings.Single<JumpTrails>();
        bindings.Single<LuckyMoments>();
        bindings.Single<SummonManager>();
        bindings.Single<RouletteManager>();
        bindings.Single<LuckyDefenseAnalyticsListener>();
    }
}
