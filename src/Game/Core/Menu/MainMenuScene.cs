using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>The menu, from which everything is reached.</summary>
public static class MainMenuScene
{
    public static SceneTemplate Template() => new("MainMenu", () =>
    [
        Ui.Canvas(CanvasOrder.Panels,
            Ui.Image("board/chapter-meadow-back").Fill(),
            Ui.Image("board/chapter-meadow-front").Fill(),
            Ui.Image("ui/logo").CentreAt(540, 400),
            Ui.Button(play, ButtonColor.Gold).Width(520).CentreAt(540, 1500),
            SettingsButton.Template().At(top: 19, right: 24)),
        .. SharedPopups.Templates(),
    ]);
}
