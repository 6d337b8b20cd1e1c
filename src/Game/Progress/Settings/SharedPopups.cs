namespace TobHelper;

/// <summary>The popups that the menu and all battles have.</summary>
public static class SharedPopups
{
    /// <param name="wayOut">How the player leaves the scene; null for the usual way to the menu.</param>
    public static SceneObject[] Templates(WayOut wayOut = null) =>
    [
        SettingsPopup.Template(wayOut ?? WayOut.ToMenu),
        WarningPopup.Template(),
        MiniInfoPopup.Template(),
    ];
}
