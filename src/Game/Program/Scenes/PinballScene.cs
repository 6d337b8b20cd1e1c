using Sproutmere.Pinball;
using TobTutorial;

namespace Sproutmere;

/// <summary>The barn with its pinball board.</summary>
public static class PinballScene
{
    public static SceneTemplate Template() => new(
        "Pinball", () => [.. PinballSceneInstaller.Parts(), TutorialPanel.Template(), PinballLesson.Template(), .. SharedPopups.Templates()], new PinballSceneInstaller());
}
