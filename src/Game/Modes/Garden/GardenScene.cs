using Sproutmere.Garden;
using TobTutorial;

namespace Sproutmere;

/// <summary>A quiet place where heroes grow in pots.</summary>
public static class GardenScene
{
    public static SceneEntry Entry => new(() => new(
        "Garden", () => [GardenView.Template(), MiniInfoPopup.Template(), TutorialPanel.Template(), GardenLesson.Template()], new GardenSceneInstaller()))
    {
        Art = BattlePictures.AllArt,
    };
}
