namespace Sproutmere;

/// <summary>Explains why a tool can't be used now.</summary>
public sealed class PowerUpBubble : IInfoPopup, ISceneService
{
    public static SceneObject Template() => Template<PowerUpBubble>();

    public void ShowInfo(Picture tool, string text) => Show(tool, text);
}
