namespace Core;

/// <summary>Runes: won from chests, merged into better ones, and worn by all heroes together.</summary>
public sealed class RunesInstaller : IInstaller
{
    public void Install(Bindings bindings)
    {
        bindings.Single<ItemRepository>();
        bindings.Instance(RunesRepository.Read());
        bindings.Instance(RuneChestsRepository.OfTheGame);
        bindings.Single<ItemManager>();
        bindings.Single<RuneManager>();
        bindings.Single<RuneChestManager>();
        bindings.Single<RuneUIBridge>();
    }
}
