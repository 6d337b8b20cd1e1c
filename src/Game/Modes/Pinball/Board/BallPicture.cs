namespace Sproutmere.Pinball;

/// <summary>A ball as it is seen: its shine stays on top while it rolls, and a trail shows where it comes from.</summary>
public sealed class BallPicture(float scale = 1) : Component
{
    private const float TrailSeconds = 0.2f; // of its flight
    private const float LongestTrail = 2; // units, the length of the picture
    private const float ShortestTrail = 0.5f;

    private readonly Sprite _ball = PinballBoard.Picture("pinball/ball", order: PinballBoard.Balls);
    private readonly Sprite _trail = PinballBoard.Picture("pinball/trail", order: PinballBoard.Trails);
    private Body _body;
    private Vector2 _lastHit;

    /// <summary>Where its present flight began.</summary>
    public void StartTrail() => _lastHit = Transform.Point;

    protected override void OnCreated()
    {
        _body = Object.Get<Body>();
        _ball.Transform.LocalScale *= scale;
        this.With(_trail, _ball);
        Object.Get<CircleCollider>().Entered += _ => StartTrail();
    }

    protected override void OnLateUpdate()
    {
        _ball.Transform.Rotation = 0;

        // The trail is straight, so it must not reach back beyond the last bounce.
        var length = MathF.Min(_body.Velocity.Length() * TrailSeconds, Vector2.Distance(Transform.Point, _lastHit));
        _trail.Object.Active = length > ShortestTrail;
        _trail.Transform.Up = _body.Velocity;
        _trail.Transform.LocalScale = new Vector2(scale, MathF.Min(1, length / LongestTrail)) / PinballMap.Unit;
    }
}
