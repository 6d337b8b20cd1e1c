namespace Sproutmere;

/// <summary>Start here: a series of battles in which the sprinkler is the puzzle.</summary>
public sealed class SprinklerScrambleInstaller : IInstaller
{
    public void Install(Bindings bindings)
    {
        bindings.Single<SprinklerScrambleRepository>();
        bindings.Single<SprinklerScrambleManager>();
    }
}

/// <summary>What its battles have besides the services of every stage.</summary>
public sealed class SprinklerScrambleSceneInstaller : IInstaller
{
    public void Install(Bindings bindings)
    {
        bindings.Single<BattleStats>();
        bindings.Single<SprinklerScrambleModeAnalyticsListener>();
    }
}
