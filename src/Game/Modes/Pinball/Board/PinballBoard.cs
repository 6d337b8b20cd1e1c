namespace Sproutmere.Pinball;

/// <summary>
/// The table: launches balls, lets them roll and says into which hole each of them fell. All of it is counted in steps of the
/// physics, so the same record gives the same round at every frame rate, and also after the game was closed.
/// </summary>
public sealed partial class PinballBoard : Component, ISceneService
{
    private readonly PinballBoardSettings _settings;
    private readonly List<Ball> _rolling = [];
    private readonly Stack<Ball> _waiting = new();
    private readonly Queue<int> _toLaunch = new(); // their multipliers
    private PinballRecord _record = new();
    private Randomness _random;
    private int _steps;
    private int _launches;
    private int _fallen;
    private int _stepsToLaunch;

    private PinballBoard(PinballBoardSettings settings) => _settings = settings;

    public PinballMap Map { get; } = new();
    public IReadOnlyList<Ball> Rolling => _rolling;
    public bool IsEmpty => _rolling.Count == 0 && _toLaunch.Count == 0 && _launches == _record.launches.Count;

    /// <summary>Balls roll again to where they were when the game was closed. What they hit on the way has been paid.</summary>
    public bool IsCatchingUp { get; private set; }

    public event Action<Ball> Launched;

    /// <summary>A ball and what it hit.</summary>
    public event Action<Ball, Collider> Hit;

    /// <summary>A ball and the number of its hole, from left to right. It is off the board by then.</summary>
    public event Action<Ball, int> Fell;

    /// <summary>A ball that no push could free.</summary>
    public event Action<Ball> TakenOff;

    /// <summary>
    /// Starts a round, or goes on with one. It has chance of its own: what effects and texts draw meanwhile must not change it.
    /// </summary>
    /// <param name="record">The board keeps it up to date.</param>
    public void Begin(PinballRecord record)
    {
        _record = record;
        record.Mend(begin: 0);
        record.fallen = Math.Clamp(record.fallen, 0, Math.Max(0, record.launches.Count - 1)); // the last ball ends the round
        _random = new(record.seed);
        (_steps, _launches, _fallen, _stepsToLaunch) = (0, 0, 0, 0);
        (_table.Active, _table.Active) = (false, true); // the physics forgets the last round, which would leak into this one
    }

    public void Launch(int multiplier = 1) => _record.launches.Add(new() { step = _steps, multiplier = multiplier });

    protected override void OnStarted()
    {
        IsCatchingUp = true;
        Loop.RunPhysics(_record.steps);
        IsCatchingUp = false;
    }

    protected override void OnPhysicsStep()
    {
        for (; _launches < _record.launches.Count && _record.launches[_launches].step <= _steps; _launches++)
            _toLaunch.Enqueue(_record.launches[_launches].multiplier);
        _record.steps = Math.Max(_record.steps, ++_steps);

        for (var i = _rolling.Count - 1; i >= 0; i--)
            Watch(_rolling[i]);

        if (--_stepsToLaunch > 0 || !_toLaunch.TryDequeue(out var multiplier))
            return;

        _stepsToLaunch = _settings.StepsBetweenLaunches;
        if (!_waiting.TryPop(out var ball))
            ball = AddBall();
        _rolling.Add(ball);
        ball.Launch(Map.Muzzle, _random.Range(_settings.SlowestLaunch, _settings.FastestLaunch), multiplier);
        ball.Chance = new(_random.Range(0, int.MaxValue));
        Launched?.Invoke(ball);
    }

    private void Watch(Ball ball)
    {
        var point = ball.Transform.Point;
        if (point.Y > Map.Floor)
        {
            ball.NudgeIfResting(_random);
            if (ball.Nudges <= _settings.MostNudges)
                return;

            TakeOff(ball);
            if (IsNew())
                TakenOff?.Invoke(ball);
            return;
        }

        TakeOff(ball);
        if (Map.HoleAt(point.X) is not { } hole)
            _toLaunch.Enqueue(ball.Multiplier); // others pushed it back into the lane
        else if (IsNew())
            Fell?.Invoke(ball, hole);

        // Each ball is paid once, even if a newer version of the board lets it fall elsewhere.
        bool IsNew()
        {
            if (++_fallen <= _record.fallen)
                return false;

            _record.fallen = _fallen;
            return true;
        }
    }

    private void TakeOff(Ball ball)
    {
        _rolling.Remove(ball);
        _waiting.Push(ball);
        ball.Object.Active = false;
    }

    private Ball AddBall()
    {
        var ball = Ball.Create(Map.BallRadius, _settings);
        ball.Collider.Entered += other => Hit?.Invoke(ball, other);
        _table.Add(ball.Object);
        return ball;
    }
}
