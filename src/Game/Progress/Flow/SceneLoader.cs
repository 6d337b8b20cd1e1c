namespace TobHelper;

/// <summary>
/// Every change of scenes passes through the loading scene, which then opens the one remembered here. After that, this is
/// the current scene; at the start it is the menu.
/// </summary>
public sealed class SceneLoader
{
    /// <summary>The name of the scene between two others.</summary>
    public const string Loading = "Loading";

    public static Scenes SceneToLoad => GameLoop.Current.Shared<SceneLoader>()._sceneToLoad;

    private Scenes _sceneToLoad = Scenes.MainMenu;
    private Func<Scenes, SceneTemplate> _scenes;

    /// <param name="scenes">How each scene is built.</param>
    public static void Use(Func<Scenes, SceneTemplate> scenes) => GameLoop.Current.Shared<SceneLoader>()._scenes = scenes;

    public static void LoadAsync(Scenes scene)
    {
        var loader = GameLoop.Current.Shared<SceneLoader>();
        loader._sceneToLoad = scene;
        GameLoop.Current.Open(loader._scenes(Scenes.LoadingScene));
    }
}
