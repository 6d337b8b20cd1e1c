namespace Sproutmere.Pinball;

/// <summary>
/// Launches the player's balls, and knows what each costs. How they roll stands in the saved game, so that none is lost or comes back.
/// </summary>
public sealed class BallManager(
    PinballManager pinball, PinballSettings settings, PinballBoard board, SignalBus signalBus, IStorage storage, Analytics analytics,
    GameLoop loop) : IInitializable, IDisposable
{
    private const float LaunchSinkDelay = 2; // seconds in which further launches join the same report

    // It depends only on the game's seed and on what the player has, not on what else has drawn from the chance of the game.
    private readonly Randomness _random = new(loop.Random.Seed ^ pinball.PinballData.score * 397 ^ pinball.CurrentBallCount);

    private Tween _report;
    private int _unreported;

    public int CurrentBallCount => pinball.CurrentBallCount;
    public int MaxBallCount => settings.MaxBall;

    /// <summary>The balls that a launch costs. They multiply what it wins.</summary>
    public int CurrentMultiplier { get; private set; } = pinball.FirstMultiplier;

    public bool CanSpawnBall => CurrentBallCount >= CurrentMultiplier && !board.IsCatchingUp;
    public bool HasActiveBalls => !board.IsEmpty;

    /// <summary>In this round.</summary>
    public int FiredBallsCount => Saved.round.record.launches.Count;

    /// <summary>Whether the player has a choice.</summary>
    public bool HasOtherMultiplier => settings.multiplierSettings.Count(IsOpen) > 1 || CurrentMultiplier > settings.multiplierSettings[0].multiplier;

    private PinballStorage Saved => pinball.PinballData;

    public void Initialize()
    {
        pinball.FirstMultiplier = 1;
        if (FiredBallsCount > 0)
            board.Begin(Saved.round.record); // the game was closed while they rolled
        if (Saved.currentBall < 0)
        {
            Saved.currentBall = MaxBallCount;
            storage.SaveSoon();
            analytics.ResourceFlow(new(PinballManager.BALL_RESOURCE, MaxBallCount, MaxBallCount, ResourceInfo.Source(ResourceFrom.Pinball, "initial")));
        }

        signalBus.Subscribe<BallCountChangedSignal>(_ => LowerMultiplier());
        signalBus.Fire(new BallCountChangedSignal(CurrentBallCount));
        board.TakenOff += ball =>
        {
            pinball.AddBalls(ball.Multiplier, ResourceInfo.Source(ResourceFrom.Pinball, "stuck"), canExceed: true);
            DespawnBall();
        };
    }

    public void Dispose() => _report?.Kill();

    /// <summary>The ball leaves with the next step of the board.</summary>
    /// <returns>False if the player has too few.</returns>
    public bool TrySpawnBall()
    {
        if (!CanSpawnBall)
            return false;

        var cost = CurrentMultiplier;
        if (!HasActiveBalls)
        {
            Saved.round.record = new() { seed = _random.Range(0, int.MaxValue) };
            board.Begin(Saved.round.record);
        }

        board.Launch(cost);
        Saved.currentBall -= cost;
        storage.SaveSoon();
        if (AppFolders.IsDevelopment) // a volley takes less than a second
            TobLogger.LogAlways($"[Pinball] Ball launched/spawned with multiplier {cost}. Remaining balls: {CurrentBallCount}");
        signalBus.Fire<BallSpawnedSignal>();
        signalBus.Fire(new BallCountChangedSignal(CurrentBallCount));
        ReportLater(cost);
        return true;
    }

    /// <summary>A ball has left the board, and what it won stands in the saved game.</summary>
    public void DespawnBall()
    {
        storage.SaveSoon();
        if (!HasActiveBalls)
            signalBus.Fire<ActiveBallsZeroSignal>();
    }

    /// <summary>The next one that the stock has opened, and after the last the first.</summary>
    public void ChooseNextMultiplier()
    {
        var all = settings.multiplierSettings;
        var present = all.ToList().FindIndex(entry => entry.multiplier == CurrentMultiplier);
        SetMultiplier((all.Skip(present + 1).Concat(all).FirstOrDefault(IsOpen) ?? all[0]).multiplier);
    }

    // The last balls of a stock still leave one by one.
    private void LowerMultiplier()
    {
        if (!CanSpawnBall)
            SetMultiplier(settings.GetAffordableMultiplierSetting(CurrentBallCount).multiplier);
    }

    private bool IsOpen(PinballMultiplierSetting entry) => Math.Max(entry.maxBall, entry.multiplier) <= CurrentBallCount;

    private void SetMultiplier(int multiplier)
    {
        if (multiplier == CurrentMultiplier)
            return;

        CurrentMultiplier = multiplier;
        signalBus.Fire(new MultiplierChangedSignal(multiplier));
    }

    private void ReportLater(int cost)
    {
        _unreported += cost;
        _report?.Kill();
        _report = loop.Tweens.After(LaunchSinkDelay, () =>
        {
            analytics.ResourceFlow(new(PinballManager.BALL_RESOURCE, -_unreported, CurrentBallCount, ResourceInfo.Sink(ResourceSink.Pinball, "launch")));
            _unreported = 0;
        }).Unscaled();
    }
}
