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
