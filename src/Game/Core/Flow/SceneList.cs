namespace TobHelper;

/// <summary>How each scene of the game is put together.</summary>
public static class SceneList
{
    public static bool Has(Scenes scene) => scene is Scenes.Splash or Scenes.LoadingScene;

    public static SceneTemplate Template(Scenes scene) => scene switch
    {
        _ => throw new ArgumentOutOfRangeException(nameof(scene), scene, "There is no such scene."),
    };
}
