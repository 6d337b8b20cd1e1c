namespace Sproutmere;

/// <summary>Start here: battles without a break, in which the player builds with coins that arrive by themselves.</summary>
public sealed class EndlessInstaller : IInstaller
{
    public void Install(Bindings bindings)
    {
        bindings.Instance(EndlessModeSettings.Read());
        bindings.Single<EndlessStageRepository>();
        bindings.Single<EndlessManager>();
    }
}

/// <summary>What its matches have besides the services of every battle.</summary>
public sealed class EndlessSceneInstaller : IInstaller
{
    public void Install(Bindings bindings)
    {
        bindings.Single<EndlessCoinHandler>();
        bindings.Single<EndlessDeck>();
        bindings.Single<FighterVeil>();
        bindings.Single<BattleStats>();
        bindings.Single<EndlessModeAnalyticsListener>();
    }
}
