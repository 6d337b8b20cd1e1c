namespace Sproutmere.Pinball;

/// <summary>A ball on the board. It is switched off while it waits for its next launch.</summary>
public sealed class Ball : Component
{
    private readonly PinballBoardSettings _settings;
    private readonly BallPicture _picture = new();
    private PinballAudioManager _audio;
    private Vector2 _velocityBefore;
    private Vector2 _restPoint;
    private float _restSeconds;

    private Ball(PinballBoardSettings settings) => _settings = settings;

    /// <summary>The balls that it cost. All that it wins is multiplied by them.</summary>
    public int Multiplier { get; private set; } = 1;

    /// <summary>Draws what it finds in a hole.</summary>
    public Randomness Chance { get; set; }

    public Body Body { get; private set; }
    public CircleCollider Collider { get; private set; }

    /// <summary>How hard it hit something in the present step. Sound and light follow it: 2 is hardly heard, 17 is hard.</summary>
    public float Impact => Vector2.Distance(_velocityBefore, Body.Velocity);

    /// <summary>How often it had to be freed since its launch.</summary>
    public int Nudges { get; private set; }

    public static Ball Create(float radius, PinballBoardSettings settings)
    {
        var ball = new SceneObject("Ball") { Active = false }.Add(new Ball(settings));
        ball.Collider = ball.Object.Add(new CircleCollider { Radius = radius, Bounce = settings.BallBounce, Friction = settings.Friction });
        ball.Body = ball.Object.Add(new Body());
        ball.Object.Add(ball._picture);
        return ball;
    }

    public void Construct(PinballAudioManager audio) => _audio = audio;

    public void Launch(Vector2 point, float speed, int multiplier = 1)
    {
        Multiplier = multiplier;
        Transform.Point = _restPoint = point;
        Transform.Rotation = 0; // turned, its shape would lie a hair beside its middle, and no round would come twice
        Object.Active = true;
        _picture.StartTrail();
        Body.Velocity = new(0, speed);
        (_restSeconds, Nudges) = (0, 0);
    }

    /// <summary>Pushes it off what it came to rest on, to the side that chance gives.</summary>
    public void NudgeIfResting(Randomness random)
    {
        _restSeconds += GameTime.PhysicsStep;
        if (Vector2.Distance(Transform.Point, _restPoint) > Collider.Radius)
            (_restPoint, _restSeconds) = (Transform.Point, 0);
        if (_restSeconds < _settings.SecondsToNudge)
            return;

        _restSeconds = 0;
        Nudges++;
        Body.Velocity = new Vector2(random.Chance(0.5f) ? -1 : 1, 1) * _settings.NudgeSpeed;
    }

    protected override void OnCreated() => Collider.Entered += other =>
    {
        if (other is PathCollider)
            _audio.PlayHit(Impact, volume: 0.5f, pitch: 0.7f); // wood; round things have sounds of their own
        else if (other.Object.Get<Ball>() != null)
            _audio.PlayHit(Impact, volume: 0.35f, pitch: 1.5f);
    };

    protected override void OnPhysicsStep() => _velocityBefore = Body.Velocity;
}
