namespace Sproutmere;

/// <summary>How far the campaign has come, and what the player has of heroes and sprinklers.</summary>
public sealed class ProgressInstaller : IInstaller
{
    public void Install(Bindings bindings)
    {
        var data = GameTables.OfTheGame;
        bindings.Instance(data.Soldiers);
        bindings.Instance(data.Sprinklers);
        bindings.Instance(data.Enemies);
        bindings.Instance(data.Placeables);
        bindings.Instance(data.Chapters);
        bindings.Instance(data.Skins);
        bindings.Single<FeatureUnlockRepository>();
        bindings.Instance(FirstLevels.Read());
        bindings.Single<UpgradeCosts>();

        bindings.Single<ChapterManager>();
        bindings.Single<DynamicDifficultyManager>();
        bindings.Single<FeatureUnlockManager>();
        bindings.Single<SagaRewardManager>();
        bindings.Single<MasteryManager>();
        bindings.Single<HeroSkinsManager>();

        // A first card unlocks its hero, who then takes a place in the deck. Each of these services listens to the one before.
        bindings.Single<CardManager>();
        bindings.Single<SoldierManager>();
        bindings.Single<SprinklerManager>();
        bindings.Single<DeckManager>();
        bindings.Single<UnlockPresenter>();
    }
}
