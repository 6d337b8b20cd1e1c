namespace TobHelper;

/// <summary>The popups that the menu and all battles have.</summary>
public static class SharedPopups
{
    /// <param name="sceneToLoadOnQuit">Where the settings lead out of the scene.</param>
    public static SceneObject[] Templates(Scenes sceneToLoadOnQuit = Scenes.MainMenu) =>
    [
        SettingsPopup.Template(sceneToLoadOnQuit),
        WarningPopup.Template(),
        MiniInfoPopup.Template(),
    ];
}
