namespace Sproutmere;

/// <summary>An artifact among other rewards. Pressed, it says what it does, and can be upgraded at once.</summary>
public sealed class ArtifactRewardCard(GameLoop loop) : IRewardCard
{
    public RewardType Kind => RewardType.Artifact;

    public (SceneObject View, Action Fill) Create(RewardData reward, int count)
    {
        var card = Ui.ArtifactCard(isOnDark: true);
        card.OnCardClick += artifact => loop.Scene.Popup<ArtifactInfoPopup>().Show(artifact, onHide: () => card.Bind(artifact));
        if (count > 1)
            card.With(Ui.Label($"x{count}", 50).At(right: 18, top: 146));
        return (card, () => card.Bind(reward.artifact.definition));
    }
}
