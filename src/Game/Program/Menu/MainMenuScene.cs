using TobTutorial;

namespace TobHelper;

/// <summary>The menu, from which everything is reached.</summary>
public static class MainMenuScene
{
    public static SceneTemplate Template() => new("MainMenu", () =>
    [
        MainMenuPanel.Template(),
        CharacterInfoPopup.Template(),
        SprinklerInfoPopup.Template(),
        PopupUniversalConvert.Template(),
        ConversionPopup.Template(),
        PopupPackDropInfo.Template(),
        PopupUnlockFeature.Template(),
        ConfirmPurchasePopup.Template(),
        ContinuePopup.Template(),
        TutorialPanel.Template(),
        .. MenuLessons.Templates(),
        .. SharedPopups.Templates(),
    ]);
}
