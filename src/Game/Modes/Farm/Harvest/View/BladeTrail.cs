namespace Sproutmere.Farm;

/// <summary>The light that a fast blade leaves behind for a moment.</summary>
internal sealed class BladeTrail : Component
{
    private const float Seconds = 0.15f;

    private readonly Queue<(Vector2 Point, double Time)> _way = new();
    private readonly Sprite _light = new() { Picture = Art.Get("fx/trail") };

    protected override void OnCreated() => Object.With(_light.Put());

    protected override void OnLateUpdate()
    {
        var now = Loop.Time.UnscaledSeconds;
        _way.Enqueue((Transform.Point, now));
        while (now - _way.Peek().Time > Seconds)
            _way.Dequeue();

        // The picture is a tail that hangs down.
        var way = Transform.Point - _way.Peek().Point;
        _light.Transform.LocalScale = new(1, way.Length() / _light.Picture.Size.Y);
        _light.Transform.LocalRotation = MathF.Atan2(-way.X, way.Y) * 180 / MathF.PI;
    }

    protected override void OnDisabled() => _way.Clear();
}
