using TobTutorial;

namespace Sproutmere;

/// <summary>A battle of the campaign: the field, the stage that runs it, and everything over it on the screen.</summary>
public static class GameScene
{
    public static SceneEntry Entry => BattlePictures.SceneOf(Template);

    public static SceneTemplate Template() => Template<StageController>();

    /// <summary>The stage may have other levels than those of the campaign.</summary>
    public static SceneTemplate Template<T>() where T : StageController, new() =>
        new("Game", () => Parts(new T(), FinishPanel.Template(), FailPanel.Template()), new GameSceneInstaller(new BattleRules()), new CampaignReportsInstaller());

    /// <summary>Of the popups, the later ones lie above the earlier ones.</summary>
    internal static IEnumerable<SceneObject> Parts(StageController stage, SceneObject finish, SceneObject fail)
    {
        var game = GamePanel.Template();
        return
        [
            .. CombatInstaller.Parts(),
            stage.Put(),
            game, finish, fail,
            new PanelsController(
                new(GameState.Playing, game.Get<IPanel>()),
                new(GameState.Finish, finish.Get<IPanel>()),
                new(GameState.Fail, fail.Get<IPanel>())).Put(),
            PlaceableSelectionPopup.Template(),
            NotEnoughCoinPopup.Template(),
            .. BoardInstaller.Parts(),
            DryPlantHint.Template(),
            WitheredPlantHint.Template(),
            .. RunLevelsInstaller.Parts(),
            NeedMoreSkipItPopup.Template(),
            .. ToolsInstaller.Parts(),
            TutorialPanel.Template(),
            .. BattleLessons.Templates(),
            .. SharedPopups.Templates(),
        ];
    }
}

/// <summary>
/// The services of a stage. Its signals arrive in this order: first at those that subscribe in their constructor, as listed here;
/// then at the objects of the scene; then at those that subscribe in Initialize, as listed here; last at the stage.
/// </summary>
public sealed class GameSceneInstaller(BattleRules rules) : IInstaller
{
    public void Install(Bindings bindings)
    {
        bindings.Install(new CombatInstaller(rules));
        bindings.Single<DefaultSoldierPool>();
        bindings.Install(
            new BoardInstaller(), new ToolsInstaller(), new RunLevelsInstaller(), new PerkSystemSceneInstaller(), new CampaignInstaller());
        bindings.Instance(SlotTutorialSettings.Read());
    }
}

/// <summary>Who tells of a battle of the campaign. Other modes that use its stages have reports of their own.</summary>
public sealed class CampaignReportsInstaller : IInstaller
{
    public void Install(Bindings bindings)
    {
        bindings.Single<BattleStats>();
        bindings.Single<DefaultModeAnalyticsListener>();
    }
}
