namespace Sproutmere.Pinball;

/// <summary>
/// A press is a ball, and who holds the button gets one after the other. It is counted in steps of the physics, like all that
/// decides how a round goes.
/// </summary>
public sealed class PushButtonInputController(BaseButton button) : Component
{
    private const int StepsToRepeat = 15; // so that a click is a single ball
    private const int StepsBetweenBalls = 5;

    private SignalBus _signalBus;
    private BallManager _balls;
    private bool _isPressed;
    private bool _pressedWhileOutOfBalls;
    private int _stepsToFire;

    private bool IsHeld => button.IsDown || Loop.Input.IsKeyHeld(Key.Space) && !IsCovered;

    // The key does what the pointer could: a window may be open, or the guide speak of something else.
    private bool IsCovered => Loop.Pointer.AreaAt(button.Object.ScreenPoint) != button;

    public void Construct(SignalBus signalBus, BallManager balls) => (_signalBus, _balls) = (signalBus, balls);

    protected override void OnCreated()
    {
        button.Pressed += OnPressed;
        button.Clicked += () =>
        {
            if (_pressedWhileOutOfBalls)
                _signalBus.Fire<FireIntentSignal>();
            _pressedWhileOutOfBalls = false;
        };
    }

    protected override void OnUpdate()
    {
        if (!Loop.Input.IsKeyPressed(Key.Space) || IsCovered)
            return;

        OnPressed();
        if (_pressedWhileOutOfBalls)
            button.Click();
    }

    protected override void OnPhysicsStep()
    {
        _stepsToFire--;
        if (_isPressed)
            Fire(StepsToRepeat);
        else if (IsHeld && !Loop.Input.IsKeyPressed(Key.Space) && !_pressedWhileOutOfBalls && _stepsToFire <= 0) // OnUpdate notes a new press
            Fire(StepsBetweenBalls);
        _isPressed = false;
    }

    private void OnPressed()
    {
        _pressedWhileOutOfBalls = !_balls.CanSpawnBall;
        _isPressed = !_pressedWhileOutOfBalls;
    }

    private void Fire(int stepsToNext)
    {
        if (!button.IsInteractable || !_balls.CanSpawnBall)
            return;

        _stepsToFire = stepsToNext;
        _signalBus.Fire<FireIntentSignal>();
    }
}
