namespace Sproutmere;

/// <summary>
/// Start here. The show room has all that the engine can do, alive and explained, and is the example of how a scene is written:
/// a scene is a name, its objects and the installers of its own services; what a part looks like stands in its
/// <c>Template()</c>, what it does below.
/// </summary>
public static class ShowRoomScene
{
    public static SceneTemplate Template() => new("ShowRoom",
        () => [ShowRoom.Template(), MiniInfoPopup.Template()],
        new ShowRoomInstaller());
}
