namespace TobHelper;

/// <summary>Artifacts: dug up with keys, upgraded with more of their kind, and good for everyone on the player's side.</summary>
public sealed class ArtifactsInstaller : IInstaller
{
    public void Install(Bindings bindings)
    {
        bindings.Instance(ArtifactsRepository.OfTheGame);
        bindings.Single<ArtifactManager>();
        bindings.Single<ArtifactRewardCard>();
    }
}
