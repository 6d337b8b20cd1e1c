namespace TobHelper;

/// <summary>How each scene of the game is put together, and the pictures it needs at once.</summary>
public static class SceneList
{
    public static bool Has(Scenes scene) => scene is Scenes.Splash or Scenes.LoadingScene or Scenes.MainMenu or Scenes.GameScene;

    public static SceneTemplate Template(Scenes scene) => scene switch
    {
        Scenes.Splash => new("Splash", () => [Ui.Canvas(CanvasOrder.Panels, SplashScreenManager.Template()).Object]),
        Scenes.LoadingScene => new("Loading", () => [Ui.Canvas(CanvasOrder.Panels, LoadingSceneController.Template()).Object]),
        Scenes.MainMenu => MainMenuScene.Template(),
        Scenes.GameScene => GameScene.Template(),
        _ => throw new ArgumentOutOfRangeException(nameof(scene), scene, "There is no such scene."),
    };

    public static string[] ArtOf(Scenes scene) => scene switch
    {
        Scenes.MainMenu => ["ui", "icons"],
        _ => ["ui", "icons", "fx", "rig", "board"],
    };
}
