namespace Sproutmere;

/// <summary>The ways to the developers' screens.</summary>
public sealed class DeveloperTools(GameLoop loop, TimeManager timeManager) : ICheats
{
    public (string Icon, string Name) Title => ("icons/settings", "Tools");

    public void OpenShowRoom() => Open(ShowRoomScene.Template());

    public void OpenLayoutEditor() => Open(LayoutEditorScene.Template());

    /// <summary>Plays the level that lies in the layout editor.</summary>
    public void TryLevel() => Open(TrialScene.Template());

    /// <summary>A level that is written, but has no chapter yet: the campaign would play another one in its place. Null for all others.</summary>
    public static LevelData FindDraft(int number)
    {
        var desk = new LevelDesk(new(Path.Combine(AppFolders.Content, "data")));
        desk.Open(number);
        return desk.Draft.Level is { Chapter: 0 } level && level.Level == number ? desk.ToLevel() : null;
    }

    private void Open(SceneTemplate scene)
    {
        timeManager.Reset();
        PopupManager.Instance.Clear();
        loop.Open(scene);
    }
}
