namespace Sproutmere;

/// <summary>Notices what comes into sight and what leaves it: a box as large as what the camera shows.</summary>
public sealed class ScreenBoxColldier2D : Component
{
    private Matrix3x2 _lastView;

    /// <summary>Tells of both.</summary>
    public BoxCollider Box { get; } = new() { IsTrigger = true };

    protected override void OnCreated()
    {
        Rebuild();
        Object.Add(Box);
    }

    protected override void OnLateUpdate()
    {
        if (Loop.Display.Camera?.View != _lastView)
            Rebuild();
    }

    private void Rebuild()
    {
        if (Loop.Display.Camera is not { } camera)
            return;

        _lastView = camera.View;
        (Transform.Point, Transform.Rotation) = (camera.Transform.Point, camera.Transform.Rotation);
        Box.Size = Screen.Size / camera.Zoom;
    }
}
