namespace Sproutmere;

/// <summary>Keys for developers, who have them in every scene. Those for battles stand with the cheats.</summary>
public sealed class DeveloperKeys(GameLoop loop, DeveloperTools tools, DebugController overlay) : ITickable
{
    public void Tick()
    {
        if (loop.Input.IsKeyPressed(Key.F1))
            loop.Scene.Popup<OptionsPopup>().Show();
        if (loop.Input.IsKeyPressed(Key.F2))
            tools.OpenShowRoom();
        if (loop.Input.IsKeyPressed(Key.F3))
            loop.Clock.Offset += TimeSpan.FromHours(1); // for whoever wants to see something grow
        if (loop.Input.IsKeyPressed(Key.F4))
            ReportsOverlay.Toggle();
        if (loop.Input.IsKeyPressed(Key.F5))
            overlay.ShowOrHide();
        if (loop.Input.IsKeyPressed(Key.F6))
            tools.OpenLayoutEditor();
    }
}
