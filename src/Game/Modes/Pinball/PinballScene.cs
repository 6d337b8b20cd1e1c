using Sproutmere.Pinball;
using TobTutorial;

namespace Sproutmere;

/// <summary>The barn with its two pinball boards.</summary>
public static class PinballScene
{
    private static readonly string[] Art = ["ui", "icons", "fx", "pinball"];

    public static SceneEntry Entry => new(() => new(
        "Pinball",
        () => [PinballBoard.Create(new()), PinballView.Template(), TutorialPanel.Template(), PinballLesson.Template(), .. SharedPopups.Templates()],
        new PinballSceneInstaller()))
    {
        Art = Art,
    };

    /// <summary>Balls fall through gates into the crates of a belt.</summary>
    public static SceneEntry Conveyor => new(() => new(
        "PinballConveyor", () => [ConveyorBoard.Create(), ConveyorView.Template(), .. SharedPopups.Templates()], new PinballConveyorSceneInstaller()))
    {
        Art = Art,
    };
}
