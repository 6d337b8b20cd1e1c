namespace Sproutmere.Pinball;

/// <summary>A ball of the second board. Others pass it: they come out of the same gates.</summary>
public sealed class PCBall : Component
{
    public const float Radius = 0.22f;

    private const int WallLayer = 1, BallLayer = 2;

    private readonly HashSet<PCMultiplierGate> _processedGates = [];
    private BallPicture _picture;

    public Body Body { get; private set; }

    /// <summary>Where it was before the present step.</summary>
    public Vector2 LastPoint { get; set; }

    public static PCBall Create(float scale)
    {
        var ball = new SceneObject("Ball") { Active = false }.Add(new PCBall());
        ball.Object.Add(new CircleCollider { Radius = Radius * scale, Bounce = 0.6f, Layer = BallLayer, TouchedLayers = WallLayer });
        ball.Body = ball.Object.Add(new Body { GravityShare = ConveyorMap.DesignUnit });
        ball._picture = ball.Object.Add(new BallPicture(scale));
        return ball;
    }

    /// <param name="source">It comes out of a gate beside this one, and has passed the same ones.</param>
    public void StartFalling(Vector2 point, Vector2 velocity, PCBall source = null)
    {
        _processedGates.Clear();
        if (source != null)
            _processedGates.UnionWith(source._processedGates);
        (Transform.Point, Transform.Rotation, LastPoint) = (point, 0, point);
        Object.Active = true;
        _picture.StartTrail();
        Body.Velocity = velocity;
    }

    /// <returns>False if it has been there before.</returns>
    public bool TryProcessGate(PCMultiplierGate gate) => _processedGates.Add(gate);
}
