using Sproutmere.LuckyDefense;
using TobTutorial;

namespace Sproutmere;

/// <summary>The map of Lucky Defense and its battles.</summary>
public static class LuckyDefenseScenes
{
    public static SceneEntry Map => new(() => new("LuckyDefenseMap", () =>
    [
        LuckyDefenseMapView.Template(),
        .. SharedPopups.Templates(),
    ], new LuckyDefenseRewardsInstaller()))
    {
        Art = ["ui", "icons"],
    };

    public static SceneEntry Battle => new(() => new("LuckyDefense", () =>
    [
        .. LuckyDefenseSceneInstaller.Parts(),
        TutorialPanel.Template(),
        .. LuckyDefenseLesson.Templates(),
        .. SharedPopups.Templates(new(Scenes.LuckyDefenseMainMenuScene, LocalizationKey.leave_defense_info, LosesStage: false)),
    ], new LuckyDefenseSceneInstaller()))
    {
        Art = ["ui", "icons", "fx", "rig", "tower/rank-*", "tower/wheel-*"],
        Prepare = services => services.Create<TowerPictures>().Preload(),
    };
}
