using Sproutmere.LuckyRoll;
using TobTutorial;

namespace Sproutmere;

/// <summary>A board on which dice bring what the player needs elsewhere.</summary>
public static class LuckyRollScene
{
    public static SceneEntry Entry => new(() => new("LuckyRoll", () =>
    [
        LuckyRollView.Template(
            new TabButtonContentPair(Ui.MenuTab("icons/missions", LocalizationKey.lucky_roll_quests).Also(new QuestsTabButton()), QuestContentView.Template())),
        MiniInfoPopup.Template(),
        TutorialPanel.Template(),
        LuckyRollLesson.Template(),
    ], new LuckyRollSceneInstaller()))
    {
        Art = ["ui", "icons", "fx", "rig", "dice"],
    };
}
