namespace Sproutmere.Pinball;

/// <summary>
/// Leads through a round: a volley of balls, the wait until the board is clear, the rewards, and then the next. It begins anew as
/// soon as the player can pay a ball.
/// </summary>
public sealed class LauncherStateManager(BallManager balls, PinballSettings settings, SignalBus signalBus) : IInitializable
{
    /// <summary>In this round.</summary>
    public int FiredBallsCount { get; private set; }

    public LauncherStateType State { get; private set; }

    public bool IsBusy => FiredBallsCount > 0 || balls.HasActiveBalls || State is LauncherStateType.WaitingClearGray or LauncherStateType.AnimatingGray;

    public void Initialize()
    {
        signalBus.Subscribe<FireIntentSignal>(_ => OnFireIntent());
        signalBus.Subscribe<ActiveBallsZeroSignal>(_ => OnActiveBallsZero());
        signalBus.Subscribe<BallCountChangedSignal>(_ => OnBallCountChanged());
        signalBus.Subscribe<GiftAnimationFinishedSignal>(_ => OnRoundOver());
        EnterReady();
    }

    /// <summary>Wheat of a round that was broken off is banked before the next begins.</summary>
    public void WaitForRewards() => Enter(LauncherStateType.AnimatingGray);

    private void OnFireIntent()
    {
        if (State == LauncherStateType.OutOfBallsGray && !IsBusy)
            signalBus.Fire(new ShowRefreshBallPopupSignal());
        if (State != LauncherStateType.Ready)
            return;

        if (balls.TrySpawnBall())
            FiredBallsCount++;
        if (!balls.CanSpawnBall)
            WaitForClear();
        else if (FiredBallsCount >= settings.ActiveMaxBall)
        {
            Enter(LauncherStateType.CooldownRed);
            WaitForClear();
        }
    }

    // Also if only a few balls were launched and nobody waits for them.
    private void OnActiveBallsZero()
    {
        if (FiredBallsCount > 0)
            Enter(LauncherStateType.AnimatingGray);
    }

    private void OnBallCountChanged()
    {
        if (State == LauncherStateType.OutOfBallsGray && balls.CanSpawnBall)
            EnterReady();
    }

    private void OnRoundOver()
    {
        FiredBallsCount = 0;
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
