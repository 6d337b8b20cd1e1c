using Sproutmere.LuckyDefense;
using TobTutorial;

namespace Sproutmere;

/// <summary>The map of Lucky Defense and its battles.</summary>
public static class LuckyDefenseScenes
{
    public static SceneTemplate Map() => new("LuckyDefenseMap", () =>
    [
        LuckyDefenseMapView.Template(),
        .. SharedPopups.Templates(),
    ], new LuckyDefenseRewardsInstaller());

    public static SceneTemplate Battle() => new("LuckyDefense", () =>
    [
        .. LuckyDefenseSceneInstaller.Parts(),
        TutorialPanel.Template(),
        LuckyDefenseLesson.Template(),
        .. SharedPopups.Templates(Scenes.LuckyDefenseMainMenuScene),
    ], new LuckyDefenseSceneInstaller());
}
