namespace Sproutmere.Pinball;

/// <summary>Start here: balls that come from the farm and from gifts.</summary>
public sealed class PinballInstaller : IInstaller
{
    public void Install(Bindings bindings)
    {
        bindings.Instance(PinballSettings.Read());
        bindings.Single<BallStock>();
        bindings.Instance(PinballTrailSettings.Read());
        bindings.Single<PinballTrailManager>();
    }
}
