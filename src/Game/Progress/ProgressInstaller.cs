namespace Sproutmere;

/// <summary>What the player has and how far the campaign has come.</summary>
public sealed class ProgressInstaller : IInstaller
{
    public void Install(Bindings bindings)
    {
        bindings.Single<SoldierRepository>();
        bindings.Single<SprinklerRepository>();
        bindings.Single<EnemyRepository>();
        bindings.Single<PlaceableSettingsRepository>();
        bindings.Single<ChapterRepository>();
    }
}
