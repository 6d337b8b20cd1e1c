namespace TobHelper;

/// <summary>Stands upright on the screen, however the camera is turned.</summary>
public sealed class BasicBillboard : Component
{
    protected override void OnLateUpdate() => Transform.Rotation = Loop.Display.Camera?.Transform.Rotation ?? 0;
}
