namespace TobHelper;

/// <summary>The popups that every scene with a player in it has.</summary>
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
