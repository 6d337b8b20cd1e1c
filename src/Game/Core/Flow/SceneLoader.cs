namespace TobHelper;

/// <summary>
/// Every change of scenes passes through the loading scene, which then opens the one remembered here. Once it is open, that is
/// the present scene; the start leads into the menu.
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
