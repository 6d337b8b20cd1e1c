namespace Sproutmere.Pinball;

/// <summary>
/// Lets balls fall one by one through the gates into the crates that pass below. Like the first board it is counted in steps of the
/// physics, so that the same presses give the same run, also if the game is closed while balls fall.
/// </summary>
public sealed class ConveyorBoard : Component, ISceneService
{
    private const float MultiplierSpawnSpeed = 1.5f; // units a second, to all sides
    private const float MultiplierSpawnAngleOffset = 45;
    private const float QueueMoveDuration = 0.25f;
    private const int StepsOfCooldown = 120;
    private const float RewardMoveSpeed = 1.25f * ConveyorMap.DesignUnit;

    private readonly ConveyorMap _map = new();
    private readonly List<PCBall> _falling = [];
    private readonly Stack<PCBall> _waiting = new();
    private readonly SceneObject _table = new("Table");
    private readonly List<PCMultiplierGate> _gates = [];
    private readonly List<Sprite> _queue = [];
    private PinballConveyorManager _conveyor;
    private PinballAudioManager _audio;
    private SignalBus _signalBus;
    private PushButtonUI _launch;
    private bool _isPressed;
    private int _steps;
    private int _drops;
    private int _landedBalls;

    /// <summary>A ball has fallen into a crate of this reward.</summary>
    public event Action<int> Landed;

    /// <summary>How far the belt has moved, in units of the screen.</summary>
    public float BeltShift => _steps * GameTime.PhysicsStep * RewardMoveSpeed * PinballMap.Unit;

    public LauncherStateType State { get; private set; }

    // Of the balls that are falling.
    private PinballRecord Record => _conveyor.Record;

    private LauncherStateType ReadyState => _conveyor.Balls > 0 ? LauncherStateType.Ready : LauncherStateType.OutOfBallsGray;

    public static ConveyorBoard Create() => new SceneObject("Conveyor").Add(new ConveyorBoard());

    public void Construct(PinballConveyorManager conveyor, PinballAudioManager audio, SignalBus signalBus, PushButtonUI launch) =>
        (_conveyor, _audio, _signalBus, _launch) = (conveyor, audio, signalBus, launch);

    protected override void OnCreated()
    {
        this.With(
            PinballBoard.ScreenCamera(),
            PinballBoard.Picture("pinball/conveyor-back", new(0, Screen.Height / PinballMap.Unit), PinballBoard.Ground - 1),
            _table);
        foreach (var wall in _map.Walls)
            _table.With(new PathCollider(wall) { Bounce = 0.6f }.Put());
    }

    protected override void OnStarted()
    {
        foreach (var data in _conveyor.Wave.gates)
        {
            var gate = PCMultiplierGate.Create(data, _map.SpawnPoints[data.spawnPoint]);
            _gates.Add(gate);
            this.With(gate.CreateRail(), gate);
        }

        for (var i = 0; i < _conveyor.Balls; i++)
        {
            var ball = PinballBoard.Picture("pinball/ball", SlotPoint(i), PinballBoard.Balls);
            ball.Transform.LocalScale *= _map.BallScale;
            _queue.Add(ball);
            this.With(ball);
        }

        _launch.Button.Pressed += () => _isPressed = true;
        if (Record.launches.Count == 0)
        {
            _conveyor.ForgetRecord(); // the belt begins anew
            Enter(_conveyor.IsUnpaid ? LauncherStateType.WaitingClearGray : ReadyState);
            return;
        }

        // The game was closed while balls fell: they are soon where they were.
        Enter(LauncherStateType.CooldownRed);
        var begin = Math.Clamp(Record.launches[0].step, 1, Math.Max(1, Record.steps));
        Record.Mend(begin);
        _steps = begin - 1;
        Loop.RunPhysics(Record.steps - _steps);
    }

    protected override void OnUpdate() => _isPressed |= Loop.Input.IsKeyPressed(Key.Space); // a tap may be shorter than a frame

    protected override void OnPhysicsStep()
    {
        _steps++;
        foreach (var gate in _gates)
            gate.MoveTo(_steps);
        for (var i = _falling.Count - 1; i >= 0; i--)
            Watch(_falling[i]);

        var isNow = _steps > Record.steps; // and not on the way there
        if (isNow && State == LauncherStateType.Ready && (_isPressed || _launch.Button.IsDown || Loop.Input.IsKeyHeld(Key.Space)))
            TakeNextBall();
        _isPressed = false;
        Record.steps = Math.Max(Record.steps, _steps);
        for (; _drops < Record.launches.Count && Record.launches[_drops].step <= _steps; _drops++)
        {
            if (_drops == 0)
                (_table.Active, _table.Active) = (false, true); // the physics forgets the balls before
            AddBall().StartFalling(_map.Launch, Vector2.Zero);
        }

        if (State == LauncherStateType.CooldownRed && (_drops == 0 || _steps >= Record.launches[^1].step + StepsOfCooldown))
            Enter(_conveyor.Balls > 0 ? LauncherStateType.Ready : LauncherStateType.WaitingClearGray);
        if (State == LauncherStateType.WaitingClearGray && _falling.Count == 0)
            FinishRun().Forget();
    }

    private void TakeNextBall()
    {
        _conveyor.TakeBall(_steps);
        _queue[0].Object.Destroy();
        _queue.RemoveAt(0);
        for (var i = 0; i < _queue.Count; i++)
            _queue[i].Transform.MoveTo(SlotPoint(i), QueueMoveDuration).Ease(Ease.OutBack, 1.05f).Delay(0.1f * i / Math.Max(1, _queue.Count - 1));
        _signalBus.Fire<BallSpawnedSignal>();
        Enter(LauncherStateType.CooldownRed);
    }

    private void Watch(PCBall ball)
    {
        foreach (var gate in _gates)
        {
            if (gate.TryPass(ball))
                Split(ball, gate);
        }

        ball.LastPoint = ball.Transform.Point;
        if (ball.LastPoint.Y > _map.Floor)
            return;

        _falling.Remove(ball);
        _waiting.Push(ball);
        ball.Object.Active = false;
        if (++_landedBalls > Record.fallen)
        {
            Landed?.Invoke(_conveyor.Land(ball.LastPoint.X * PinballMap.Unit, BeltShift));
            _audio.PlayHit(impact: 8, volume: 0.7f, pitch: 0.8f);
        }

        if (_falling.Count > 0 || _drops < Record.launches.Count)
            return;

        _conveyor.ForgetRecord();
        (_drops, _landedBalls) = (0, 0);
    }

    private void Split(PCBall source, PCMultiplierGate gate)
    {
        gate.Punch();
        _audio.PlayHit(impact: 14, volume: 1, pitch: 1.3f);
        for (var i = 0; i < gate.Multiplier; i++)
        {
            var direction = Transform.Direction(i * 360f / gate.Multiplier + MultiplierSpawnAngleOffset);
            AddBall().StartFalling(source.Transform.Point, source.Body.Velocity + direction * MultiplierSpawnSpeed, source);
        }
    }

    private PCBall AddBall()
    {
        if (!_waiting.TryPop(out var ball))
        {
            ball = PCBall.Create(_map.BallScale);
            _table.Add(ball.Object);
        }

        _falling.Add(ball);
        return ball;
    }

    private async Task FinishRun()
    {
        Enter(LauncherStateType.AnimatingGray);
        await _conveyor.Pay();
        Enter(ReadyState);
    }

    private Vector2 SlotPoint(int slot) => _map.Launch + new Vector2(0, slot * _map.QueueStep);

    private void Enter(LauncherStateType state)
    {
        State = state;
        _signalBus.Fire(new LauncherStateChangedSignal(state));
    }
}
