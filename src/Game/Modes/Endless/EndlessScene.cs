using TobTutorial;

namespace Sproutmere;

/// <summary>A match of Endless Harvest.</summary>
public static class EndlessScene
{
    public static SceneEntry Entry => BattlePictures.SceneOf(() => new("Endless", Parts, new Installer()));

    private static IEnumerable<SceneObject> Parts()
    {
        var (game, finish, fail) = (EndlessGamePanel.Template(), EndlessFinishPanel.Template(), EndlessFailPanel.Template());
        return
        [
            .. CombatInstaller.Parts(),
            new EndlessMatchController().Put(),
            game, finish, fail,
            new PanelsController(
                new(GameState.Playing, game.Get<IPanel>()),
                new(GameState.Finish, finish.Get<IPanel>()),
                new(GameState.Fail, fail.Get<IPanel>())).Put(),
            EndlessDraftController.Template(),
            .. BoardInstaller.Parts(),
            .. RunLevelsInstaller.Parts(),
            NeedMoreSkipItPopup.Template(),
            .. ToolsInstaller.Parts(),
            TutorialPanel.Template(),
            EndlessLesson.Template(),
            new EndlessPlacementHint().Put().Object,
            .. SharedPopups.Templates(),
        ];
    }

    private sealed class Installer : IInstaller
    {
        public void Install(Bindings bindings)
        {
            var settings = EndlessModeSettings.Read();
            bindings.Install(new CombatInstaller(new()
            {
                PerksOf = GameMode.Endless,
                HasPerkAds = false,
                IsSaved = false,
                BuildsDuringFight = true,
                FillAmounts = (settings.PlantFillAmount, settings.DiamondPlantFillAmount),
                CanPlantsBeHit = false,
                AreEnemiesSafeOnTheirWay = true,
                HeroesFallBack = false,
            }));
            bindings.Single<DefaultSoldierPool>();
            bindings.Install(
                new BoardInstaller(), new ToolsInstaller(), new RunLevelsInstaller(), new PerkSystemSceneInstaller(), new EndlessSceneInstaller());
        }
    }
}
