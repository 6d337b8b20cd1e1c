namespace Sproutmere;

/// <summary>Keys for developers. They only work after a start with <c>--developer</c>.</summary>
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

/// <summary>Whether the game was started for developers. Only then are there cheats.</summary>
public sealed class DeveloperSwitch
{
    public bool IsOn { get; set; }
}
