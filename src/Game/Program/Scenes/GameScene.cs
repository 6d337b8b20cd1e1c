using TobTutorial;

namespace Sproutmere;

/// <summary>A battle of the campaign: the field, the stage that runs it, and everything over it on the screen.</summary>
public static class GameScene
{
    public static SceneTemplate Template() => Template<StageController>();

    /// <summary>The same for a mode with rules of its own.</summary>
    public static SceneTemplate Template<T>() where T : StageController, new() => new("Game", Build<T>, new GameSceneInstaller());

    private static IEnumerable<SceneObject> Build<T>() where T : StageController, new()
    {
        var (game, finish, fail) = (GamePanel.Template(), FinishPanel.Template(), FailPanel.Template());
        return
        [
            CameraManager.Template(),
            BattleField.Template(),
            FloatingTextController.Template(),
            VFXManager.Template(),
            new DragDropController().Put(),
            new T().Put(),
            game, finish, fail,
            new PanelsController(
                new(GameState.Playing, game.Get<IPanel>()),
                new(GameState.Finish, finish.Get<IPanel>()),
                new(GameState.Fail, fail.Get<IPanel>())).Put(),
            PlaceableSelectionPopup.Template(),
            NotEnoughCoinPopup.Template(),
            CharacterInfoMiniPopup.Template(),
            BlockerInfoPopup.Template(),
            MergeInfoPopup.Template(),
            SuperMergeView.Template(),
            LevelUpView.Template(),
            PerkSelectionPopup.Template(),
            NeedMoreSkipItPopup.Template(),
            .. ToolsInstaller.Parts(),
            TutorialPanel.Template(),
            .. BattleLessons.Templates(),
            .. SharedPopups.Templates(),
        ];
    }
}

/// <summary>
/// The services of a battle. Its signals arrive in this order: first at those that subscribe in their constructor, as listed here;
/// then at the objects of the scene; then at those that subscribe in Initialize, as listed here; last at the stage.
/// </summary>
public sealed class GameSceneInstaller : IInstaller
{
    public void Install(Bindings bindings)
    {
        bindings.Install(new CombatInstaller());
        bindings.Single<DefaultSoldierPool>();
        bindings.Install(new BoardInstaller());
        bindings.Install(new ToolsInstaller());
        bindings.Single<RerollController>();
        bindings.Install(new PerkSystemSceneInstaller());
        bindings.Instance(SlotTutorialSettings.Read());
        bindings.Instance(ReviveSettings.Read());
        bindings.Single<ReviveController>();
        bindings.Single<StageStateSaver>();
    }
}
