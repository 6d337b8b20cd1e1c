namespace Sproutmere.Garden;

/// <summary>What the whole game knows of the garden.</summary>
public sealed class GardenInstaller : IInstaller
{
    public void Install(Bindings bindings)
    {
        bindings.Single(GardenSettings.Read);
        bindings.Single<GardenFeatureManager>();
    }
}

/// <summary>Start here: the services of the garden, in the order in which they start.</summary>
public sealed class GardenSceneInstaller : IInstaller
{
    public void Install(Bindings bindings)
    {
        bindings.Single(PlantLooks.Read);
        bindings.Single<GardenTutorialService>();
        bindings.Single<VaseManager>();
        bindings.Single<SeedManager>();
        bindings.Single<NeedManager>();
        bindings.Single<SeedHeroes>();
        bindings.Single<PlantManager>();
        bindings.Single<SunManager>();
    }
}
