namespace Sproutmere;

/// <summary>Keys for those who make the game. They only work after a start with <c>--developer</c>.</summary>
public sealed class DeveloperKeys(GameLoop loop, TimeManager timeManager) : ITickable
{
    public void Tick()
    {
        if (!loop.Input.IsKeyPressed(Key.F2))
            return;

        timeManager.Reset();
        PopupManager.Instance.Clear();
        loop.Open(ShowRoomScene.Template());
    }
}

/// <summary>Whether a game was started for those who make it. Its cheats are bound only then.</summary>
public sealed class DeveloperSwitch
{
    public bool IsOn { get; set; }
}
