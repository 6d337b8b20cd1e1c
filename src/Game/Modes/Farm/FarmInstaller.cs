namespace Sproutmere.Farm;

/// <summary>Start here: crops grow on the farm's fields while the player does something else, and feed its animals.</summary>
public sealed class FarmInstaller : IInstaller
{
    public void Install(Bindings bindings)
    {
        bindings.Instance(FarmSettings.Read());
        bindings.Instance(FertilizerOfferSettings.Read());
        bindings.Instance(FarmPassSettings.Read());
        bindings.Single<FarmManager>();
        bindings.Single<FarmInventoryManager>();
        bindings.Single<FarmFieldManager>();
        bindings.Single<FarmBoostManager>();
        bindings.Single<FertilizerOfferManager>();
        bindings.Single<FarmAfkManager>();
        bindings.Single<FarmPassManager>();
        bindings.Instance(FarmTrailSettings.Read());
        bindings.Single<FarmTrailManager>();
    }
}
