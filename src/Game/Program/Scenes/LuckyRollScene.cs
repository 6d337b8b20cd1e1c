using Sproutmere.LuckyRoll;
using TobTutorial;

namespace Sproutmere;

/// <summary>A board on which dice bring what the player needs elsewhere.</summary>
public static class LuckyRollScene
{
    public static SceneTemplate Template() =>
        new("LuckyRoll", () => [LuckyRollView.Template(), TutorialPanel.Template()], new LuckyRollSceneInstaller());
}
