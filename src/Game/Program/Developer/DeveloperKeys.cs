namespace Sproutmere;

/// <summary>Keys for developers. They only work after a start with <c>--developer</c>.</summary>
public sealed class DeveloperKeys(GameLoop loop, TimeManager timeManager) : ITickable
{
    public void Tick()
    {
        if (loop.Input.IsKeyPressed(Key.F2))
            OpenShowRoom();
        if (loop.Input.IsKeyPressed(Key.F3))
            loop.Clock.Offset += TimeSpan.FromHours(1); // for whoever wants to see something grow
        if (loop.Input.IsKeyPressed(Key.F4))
            ReportsOverlay.Toggle();
    }

    private void OpenShowRoom()
    {
        timeManager.Reset();
        PopupManager.Instance.Clear();
        loop.Open(ShowRoomScene.Template());
    }
}
