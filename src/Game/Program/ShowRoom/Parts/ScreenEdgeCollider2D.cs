namespace Sproutmere;

/// <summary>Keeps a closed wall at the edges of what the camera shows, wherever that looks and however near.</summary>
public sealed class ScreenEdgeCollider2D : Component
{
    private readonly PathCollider _edge = new() { IsClosed = true, Bounce = 0.4f };
    private Matrix3x2 _lastView;

    /// <summary>Units of the screen that stay free.</summary>
    public Padding Margin { get; init; }

    protected override void OnCreated() => Rebuild();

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
        var (right, top) = (Screen.Width - Margin.Right, Screen.Height - Margin.Top);
        Vector2[] corners = [new(Margin.Left, Margin.Bottom), new(Margin.Left, top), new(right, top), new(right, Margin.Bottom)];
        _edge.Points = [.. corners.Select(corner => Transform.FromWorld(camera.ToWorld(corner)))];
        if (_edge.Object == null)
            Object.Add(_edge);
    }
}
