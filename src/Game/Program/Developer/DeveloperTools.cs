namespace Sproutmere;

/// <summary>The ways to the developers' screens.</summary>
public sealed class DeveloperTools(GameLoop loop, TimeManager timeManager) : ICheats
{
    public (string Icon, string Name) Title => ("icons/settings", "Tools");

    public void OpenShowRoom() => Open(ShowRoomScene.Template());

    public void OpenLayoutEditor() => Open(LayoutEditorScene.Template());

    /// <summary>Plays the level that lies in the layout editor.</summary>
    public void TryLevel() => Open(TrialScene.Template());

    private void Open(SceneTemplate scene)
    {
        timeManager.Reset();
        PopupManager.Instance.Clear();
        loop.Open(scene);
    }
}
