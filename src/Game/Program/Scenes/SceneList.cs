using Sproutmere.Garden;
using Sproutmere.LuckyDefense;

namespace TobHelper;

/// <summary>Builds each scene of the game, and knows which pictures it needs.</summary>
public static class SceneList
{
    public static bool Has(Scenes scene) => scene is Scenes.Splash or Scenes.LoadingScene
        or Scenes.MainMenu or Scenes.GameScene or Scenes.PvPScene or Scenes.SprinklerScrambleScene or Scenes.EndlessGameScene or Scenes.LuckyRollScene
        or Scenes.LuckyDefenseMainMenuScene or Scenes.LuckyDefenseScene or Scenes.PinballScene;

    public static SceneTemplate Template(Scenes scene) => scene switch
    {
        Scenes.Splash => new("Splash", () => [Ui.Canvas(CanvasOrder.Panels, SplashScreenManager.Template()).Object]),
        Scenes.LoadingScene => new(SceneLoader.Loading, () => [Ui.Canvas(CanvasOrder.Panels, LoadingSceneController.Template()).Object]),
        Scenes.MainMenu => MainMenuScene.Template(),
        Scenes.GameScene when PresentMode.Now == GameMode.ZenGarden => GardenScene.Template(),
        Scenes.GameScene => GameScene.Template(),
        Scenes.PvPScene => GameScene.Match(),
        Scenes.SprinklerScrambleScene => GameScene.Scramble(),
        Scenes.EndlessGameScene => EndlessScene.Template(),
        Scenes.LuckyRollScene => LuckyRollScene.Template(),
        Scenes.LuckyDefenseMainMenuScene => LuckyDefenseScenes.Map(),
        Scenes.LuckyDefenseScene => LuckyDefenseScenes.Battle(),
        Scenes.PinballScene => PinballScene.Template(),
        _ => throw new ArgumentOutOfRangeException(nameof(scene), scene, "There is no such scene."),
    };

    /// <summary>Opens the menu when the way to another scene fails. If that can't be opened either, the game ends with a message.</summary>
    public static async Task OrOpenMenu(this Task loading, GameLoop loop)
    {
        try
        {
            await loading;
        }
        catch (Exception fault) when (fault is not OperationCanceledException)
        {
            TobLogger.Exception(fault, "The next scene can't be loaded");
            loop.Open(Template(Scenes.MainMenu));
        }
    }

    /// <summary>Prepares the pictures of what a scene builds only once it is open.</summary>
    public static Task PreloadPictures(Scenes scene, Services services) => scene switch
    {
        Scenes.GameScene or Scenes.PvPScene or Scenes.SprinklerScrambleScene or Scenes.EndlessGameScene when PresentMode.Now != GameMode.ZenGarden =>
            services.Create<BattlePictures>().Preload(),
        Scenes.LuckyDefenseScene => services.Create<TowerPictures>().Preload(),
        _ => Task.CompletedTask,
    };

    /// <summary>The folders of all pictures that may appear in a scene.</summary>
    public static string[] ArtOf(Scenes scene) => scene switch
    {
        Scenes.MainMenu => ["ui", "icons"],
        Scenes.LuckyRollScene => ["ui", "icons", "fx", "dice"],
        Scenes.LuckyDefenseMainMenuScene => ["ui", "icons"],
        Scenes.LuckyDefenseScene => ["ui", "icons", "fx", "rig", "tower/rank-*", "tower/wheel-*"],
        _ => ["ui", "icons", "fx", "rig", "board"],
    };
}
