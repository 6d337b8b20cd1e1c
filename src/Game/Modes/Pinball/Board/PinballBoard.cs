namespace Sproutmere.Pinball;

/// <summary>
/// The table: launches balls, lets them roll and says into which hole each of them fell. All of it is counted in steps of the
/// physics, so the same seed and the same presses give the same round at every frame rate.
/// </summary>
public sealed partial class PinballBoard : Component, ISceneService
{
    private readonly PinballMap _map = new();
    private readonly PinballBoardSettings _settings;
    private readonly List<Ball> _rolling = [];
    private readonly Stack<Ball> _waiting = new();
    private readonly Queue<int> _toLaunch = new(); // their multipliers
    private Randomness _random;
    private int _stepsToLaunch;

    private PinballBoard(PinballBoardSettings settings) => _settings = settings;

    public IReadOnlyList<Ball> Rolling => _rolling;
    public bool IsEmpty => _rolling.Count == 0 && _toLaunch.Count == 0;

    public event Action<Ball> Launched;

    /// <summary>A ball and what it hit.</summary>
    public event Action<Ball, Collider> Hit;

    /// <summary>A ball and the number of its hole, from left to right. It is off the board by then.</summary>
    public event Action<Ball, int> Fell;

    /// <summary>A ball that no push could free.</summary>
    public event Action<Ball> TakenOff;

    /// <summary>Starts a round with chance of its own: what effects and texts draw meanwhile must not change it.</summary>
    public void Begin(int seed)
    {
        _random = new(seed);
        _stepsToLaunch = 0;
        (_table.Active, _table.Active) = (false, true); // the physics forgets the last round, which would leak into this one
    }

    public void Launch(int multiplier = 1) => _toLaunch.Enqueue(multiplier);

    protected override void OnPhysicsStep()
    {
        for (var i = _rolling.Count - 1; i >= 0; i--)
            Watch(_rolling[i]);

        if (--_stepsToLaunch > 0 || !_toLaunch.TryDequeue(out var multiplier))
            return;

        _stepsToLaunch = _settings.StepsBetweenLaunches;
        if (!_waiting.TryPop(out var ball))
            ball = AddBall();
        _rolling.Add(ball);
        ball.Launch(_map.Muzzle, _random.Range(_settings.SlowestLaunch, _settings.FastestLaunch), multiplier);
        Launched?.Invoke(ball);
    }

    private void Watch(Ball ball)
    {
        var point = ball.Transform.Point;
        if (point.Y > _map.Floor)
        {
            ball.NudgeIfResting(_random);
            if (ball.Nudges <= _settings.MostNudges)
                return;

            TakeOff(ball);
            TakenOff?.Invoke(ball);
            return;
        }

        TakeOff(ball);
        if (_map.HoleAt(point.X) is { } hole)
            Fell?.Invoke(ball, hole);
        else
            Launch(ball.Multiplier); // others pushed it back into the lane
    }

    private void TakeOff(Ball ball)
    {
        _rolling.Remove(ball);
        _waiting.Push(ball);
        ball.Object.Active = false;
    }

    private Ball AddBall()
    {
        var ball = Ball.Create(_map.BallRadius, _settings);
        ball.Collider.Entered += other => Hit?.Invoke(ball, other);
        _table.Add(ball.Object);
        return ball;
    }
}
