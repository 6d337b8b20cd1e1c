namespace TobHelper;

/// <summary>
/// Every change of scenes passes through the loading scene, which then opens the one remembered here. After that, this is
/// the current scene; at the start it is the menu.
/// </summary>
public sealed class SceneLoader
{
    public static Scenes SceneToLoad => GameLoop.Current.Shared<SceneLoader>()._sceneToLoad;

    private Scenes _sceneToLoad = Scenes.MainMenu;

    public static void LoadAsync(Scenes scene)
    {
        GameLoop.Current.Shared<SceneLoader>()._sceneToLoad = scene;
        GameLoop.Current.Open(SceneList.Template(Scenes.LoadingScene));
    }
}
