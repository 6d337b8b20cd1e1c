namespace Sproutmere.Pinball;

/// <summary>What the whole game knows of the barn.</summary>
public sealed class PinballInstaller : IInstaller
{
    public void Install(Bindings bindings)
    {
        bindings.Instance(PinballSettings.Read());
        bindings.Single<PinballManager>();
        bindings.Instance(PinballTrailSettings.Read());
        bindings.Single<PinballTrailManager>();
    }
}

/// <summary>Start here: the services of the board, in the order in which they start.</summary>
public sealed class PinballSceneInstaller : IInstaller
{
    public void Install(Bindings bindings)
    {
        bindings.Instance(LevelSettings.Read());
        bindings.Instance(PinballOfferSettings.Read());
        bindings.Single<PinballAudioManager>();
        bindings.Single<BallManager>();
        bindings.Single<LauncherStateManager>();
        bindings.Single<LevelManager>();
        bindings.Single<PinballRewardManager>();
        bindings.Single<ChickenOfferManager>();
        bindings.Single<RefreshBallManager>();
    }
}

/// <summary>The second board.</summary>
public sealed class PinballConveyorSceneInstaller : IInstaller
{
    public void Install(Bindings bindings)
    {
        bindings.Instance(ConveyorSettings.Read());
        bindings.Single<PinballAudioManager>();
        bindings.Single<PinballConveyorManager>();
    }
}
