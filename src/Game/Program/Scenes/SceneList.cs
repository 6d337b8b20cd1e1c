namespace TobHelper;

/// <summary>Builds each scene of the game, and knows which pictures it needs.</summary>
public static class SceneList
{
    public static bool Has(Scenes scene) => scene is Scenes.Splash or Scenes.LoadingScene or Scenes.MainMenu or Scenes.GameScene;

    public static SceneTemplate Template(Scenes scene) => scene switch
    {
        Scenes.Splash => new("Splash", () => [Ui.Canvas(CanvasOrder.Panels, SplashScreenManager.Template()).Object]),
        Scenes.LoadingScene => new(SceneLoader.Loading, () => [Ui.Canvas(CanvasOrder.Panels, LoadingSceneController.Template()).Object]),
        Scenes.MainMenu => MainMenuScene.Template(),
        Scenes.GameScene => GameScene.Template(),
        _ => throw new ArgumentOutOfRangeException(nameof(scene), scene, "There is no such scene."),
    };

    /// <summary>Prepares the pictures of what a scene builds only once it is open.</summary>
    public static Task PreloadPictures(Scenes scene, Services services) =>
        scene == Scenes.GameScene ? services.Create<BattlePictures>().Preload() : Task.CompletedTask;

    /// <summary>The folders of all pictures that may appear in a scene.</summary>
    public static string[] ArtOf(Scenes scene) => scene switch
    {
        Scenes.MainMenu => ["ui", "icons"],
        _ => ["ui", "icons", "fx", "rig", "board"],
    };
}
