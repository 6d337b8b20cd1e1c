using Sproutmere.Garden;

namespace TobHelper;

/// <summary>All scenes of the game. A new one has a line here.</summary>
public static class SceneList
{
    private static readonly Dictionary<Scenes, SceneEntry> All = new()
    {
        [Scenes.Splash] = new(() => new("Splash", () => [Ui.Canvas(CanvasOrder.Panels, SplashScreenManager.Template()).Object])),
        [Scenes.LoadingScene] = new(() => new(SceneLoader.Loading, () => [Ui.Canvas(CanvasOrder.Panels, LoadingSceneController.Template()).Object])),
        [Scenes.MainMenu] = new(MainMenuScene.Template),
        [Scenes.GameScene] = GameScene.Entry,
        [Scenes.PvPScene] = PvPSceneInstaller.Entry,
        [Scenes.SprinklerScrambleScene] = SprinklerScrambleScene.Entry,
        [Scenes.EndlessGameScene] = EndlessScene.Entry,
        [Scenes.LuckyRollScene] = LuckyRollScene.Entry,
        [Scenes.LuckyDefenseMainMenuScene] = LuckyDefenseScenes.Map,
        [Scenes.LuckyDefenseScene] = LuckyDefenseScenes.Battle,
        [Scenes.PinballScene] = PinballScene.Entry,
        [Scenes.PinballConveyorScene] = PinballScene.Conveyor,
    };

    /// <summary>Null if there is no such scene.</summary>
    public static SceneEntry Find(Scenes scene) =>
        scene == Scenes.GameScene && GameManager.Mode == GameMode.ZenGarden ? GardenScene.Entry : All.GetValueOrDefault(scene);

    public static SceneTemplate Template(Scenes scene) =>
        (Find(scene) ?? throw new ArgumentOutOfRangeException(nameof(scene), scene, "There is no such scene.")).Template();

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
}
