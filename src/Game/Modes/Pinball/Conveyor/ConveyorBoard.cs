namespace Sproutmere.Pinball;

/// <summary>
/// Lets balls fall one by one through the gates into the crates that pass below. Like the first board it is counted in steps of the
/// physics, so that the same presses give the same run.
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
    private int _stepsToReady;
    private int _steps;

    /// <summary>A ball has fallen into a crate of this reward.</summary>
    public event Action<int> Landed;

    /// <summary>How far the belt has moved, in units of the screen.</summary>
    public float BeltShift => _steps * GameTime.PhysicsStep * RewardMoveSpeed * PinballMap.Unit;

    public LauncherStateType State { get; private set; }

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
        EnterReady();
    }

    protected override void OnPhysicsStep()
    {
        _steps++;
        foreach (var gate in _gates)
            gate.Step();
        for (var i = _falling.Count - 1; i >= 0; i--)
            Watch(_falling[i]);

        if (State == LauncherStateType.Ready && (_isPressed || _launch.Button.IsDown || Loop.Input.IsKeyHeld(Key.Space)))
            DropNextBall();
        _isPressed = false;
        if (State == LauncherStateType.CooldownRed && --_stepsToReady <= 0)
        {
            if (_conveyor.Balls > 0)
                EnterReady();
            else
                Enter(LauncherStateType.WaitingClearGray);
        }

        if (State == LauncherStateType.WaitingClearGray && _falling.Count == 0)
            FinishRun().Forget();
    }

    private void DropNextBall()
    {
        _conveyor.TakeBall();
        _queue[0].Object.Destroy();
        _queue.RemoveAt(0);
        for (var i = 0; i < _queue.Count; i++)
            _queue[i].Transform.MoveTo(SlotPoint(i), QueueMoveDuration).Ease(Ease.OutBack, 1.05f).Delay(0.1f * i / Math.Max(1, _queue.Count - 1));
        AddBall().StartFalling(_map.Launch, Vector2.Zero);
        _signalBus.Fire<BallSpawnedSignal>();
        _stepsToReady = StepsOfCooldown;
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
        Landed?.Invoke(_conveyor.Land(ball.LastPoint.X * PinballMap.Unit, BeltShift));
        _audio.PlayHit(impact: 8, volume: 0.7f, pitch: 0.8f);
        if (_falling.Count == 0 && _conveyor.Balls > 0)
            _conveyor.Settle();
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
        await _conveyor.Settle();
        EnterReady();
    }

    private Vector2 SlotPoint(int slot) => _map.Launch + new Vector2(0, slot * _map.QueueStep);

    private void EnterReady() => Enter(_conveyor.Balls > 0 ? LauncherStateType.Ready : LauncherStateType.OutOfBallsGray);

    private void Enter(LauncherStateType state)
    {
        State = state;
        _signalBus.Fire(new LauncherStateChangedSignal(state));
    }
}
