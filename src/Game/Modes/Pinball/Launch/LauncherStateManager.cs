namespace Sproutmere.Pinball;

/// <summary>
/// Leads through a round: a volley of balls, the wait until the board is clear, the rewards, and then the next. It begins anew as
/// soon as the player can pay a ball.
/// </summary>
public sealed class LauncherStateManager(BallManager balls, PinballSettings settings, SignalBus signalBus) : IInitializable
{
    public LauncherStateType State { get; private set; }

    public bool IsBusy => balls.HasActiveBalls || State is LauncherStateType.WaitingClearGray or LauncherStateType.AnimatingGray;

    private bool IsVolleyOver => !balls.CanSpawnBall || balls.FiredBallsCount >= settings.ActiveMaxBall;

    public void Initialize()
    {
        signalBus.Subscribe<FireIntentSignal>(_ => OnFireIntent());
        signalBus.Subscribe<ActiveBallsZeroSignal>(_ => Enter(LauncherStateType.AnimatingGray)); // also after a few balls
        signalBus.Subscribe<BallCountChangedSignal>(_ => OnBallCountChanged());
        signalBus.Subscribe<GiftAnimationFinishedSignal>(_ => EnterReady());
        if (balls.HasActiveBalls && IsVolleyOver)
            WaitForClear(); // the game was closed meanwhile
        else
            EnterReady();
    }

    private void OnFireIntent()
    {
        if (State == LauncherStateType.OutOfBallsGray && !IsBusy)
            signalBus.Fire(new ShowRefreshBallPopupSignal());
        if (State != LauncherStateType.Ready)
            return;

        balls.TrySpawnBall();
        if (!IsVolleyOver)
            return;

        if (balls.CanSpawnBall)
            Enter(LauncherStateType.CooldownRed);
        WaitForClear();
    }

    private void OnBallCountChanged()
    {
        if (State == LauncherStateType.OutOfBallsGray && balls.CanSpawnBall)
            EnterReady();
    }

    private void EnterReady() => Enter(balls.CanSpawnBall ? LauncherStateType.Ready : LauncherStateType.OutOfBallsGray);

    private void WaitForClear() => Enter(balls.HasActiveBalls ? LauncherStateType.WaitingClearGray : LauncherStateType.OutOfBallsGray);

    private void Enter(LauncherStateType state)
    {
        State = state;
        signalBus.Fire(new LauncherStateChangedSignal(state));
    }
}

public enum LauncherStateType
{
    Undefined = 0,
    Ready = 1,
    CooldownRed = 2, // for a moment after the last ball of a volley
    WaitingClearGray = 3,
    AnimatingGray = 4, // the rewards of the round
    OutOfBallsGray = 5,
}
