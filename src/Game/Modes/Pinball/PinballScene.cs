using Sproutmere.Pinball;
using TobTutorial;

namespace Sproutmere;

/// <summary>The barn with its pinball board.</summary>
public static class PinballScene
{
    public static SceneEntry Entry => new(() => new(
        "Pinball", () => [.. PinballSceneInstaller.Parts(), TutorialPanel.Template(), PinballLesson.Template(), .. SharedPopups.Templates()], new PinballSceneInstaller()))
    {
        Art = ["ui", "icons", "fx", "pinball"],
    };
}
