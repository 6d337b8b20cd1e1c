namespace Sproutmere.Pinball;

/// <summary>Barn Pinball as the rest of the game knows it. It keeps what the player has there, and takes what is won elsewhere.</summary>
public sealed class PinballManager(
    PinballSettings settings, IStorage storage, SignalBus signalBus, FeatureUnlockManager featureUnlock, Analytics analytics, Clock clock)
    : IGameModeModule, IRewardTaker, IInitializable
{
    public const string BALL_RESOURCE = "pinball_ball";

    private const int ButtonResetDurationDays = 7;

    public GameMode Mode => GameMode.Pinball;
    public GameFeature Feature => GameFeature.Pinball;
    public bool IsBattle => false;
    public Scenes Scene => Scenes.PinballScene;
    public ResourceFrom ResourceSource => ResourceFrom.Pinball;
    public SideModeSettings Settings => SideModeSettings.UNDEFINED; // no energy, no stages
    public bool IsUnlocked => featureUnlock.IsUnlocked(Feature);
    public bool IsRecentlyUnlocked => featureUnlock.IsRecentlyUnlocked(Feature);
    public bool HasNotification => false;
    public IReadOnlyList<RewardType> Takes => [RewardType.Pinball];

    public int MaxBallCount => settings.MaxBall;
    public int CurrentBallCount => PinballData.currentBall < 0 ? MaxBallCount : PinballData.currentBall;
    /// <summary>Whether balls wait for the player on the second board.</summary>
    public bool HasConveyorRun => PinballData.pcStorage.balls > 0 || PinballData.pcStorage.lastRun < clock.Today;

    public PinballStorage PinballData => storage.Data.pinball ??= new();

    /// <summary>With which the first board begins: the player's own choice if he only comes back from the second.</summary>
    internal int FirstMultiplier { get; set; } = 1;

    public void Initialize()
    {
        signalBus.Subscribe<RewardClaimedSignal>(OnRewardClaimed);
        AddBalls(PinballData.round.ballsInPlay, ResourceInfo.Source(ResourceFrom.Pinball, "rolling"), canExceed: true);
        PinballData.round.ballsInPlay = 0;
    }

    /// <summary>A full stock needs no more balls, unless nobody has played with it yet.</summary>
    public bool CanUse(RewardData reward) => reward.pinball.type != PinballRewardType.Ball || PinballData.currentBall < MaxBallCount;

    /// <summary>More than a number can hold is as good as endless.</summary>
    public static int Add(int count, int amount) => (int)Math.Min((long)count + amount, int.MaxValue);

    /// <param name="canExceed">Gifts may take the stock above its maximum.</param>
    public void AddBalls(int amount, ResourceInfo resourceInfo, bool canExceed)
    {
        if (amount < 1)
            return;

        var old = CurrentBallCount;
        var count = canExceed ? Add(old, amount) : Math.Max(old, Math.Min(Add(old, amount), MaxBallCount));
        if (count == PinballData.currentBall)
            return;

        PinballData.currentBall = count;
        storage.SaveSoon();
        signalBus.Fire(new BallCountChangedSignal(count));
        analytics.ResourceFlow(new(BALL_RESOURCE, count - old, count, resourceInfo));
    }

    public void AddEggs(int amount)
    {
        if (amount < 1)
            return;

        PinballData.collectedEggs = Add(PinballData.collectedEggs, amount);
        storage.SaveSoon();
        signalBus.Fire(new EggCollectedSignal(amount));
    }

    public void AddSickles(int amount)
    {
        if (amount < 1)
            return;

        PinballData.collectedSickles = Add(PinballData.collectedSickles, amount);
        storage.SaveSoon();
        signalBus.Fire(new SickleCollectedSignal(amount));
    }

    /// <summary>Milestones that it reaches are paid at the end of the next round.</summary>
    public void AddWheat(int amount)
    {
        if (amount < 1)
            return;

        PinballData.score = Add(PinballData.score, amount);
        storage.SaveSoon();
        signalBus.Fire(new CumulativeScoreUpdatedSignal(PinballData.score));
    }

    /// <summary>Seconds until the countdown in the menu begins anew, which it does by itself.</summary>
    public float GetButtonResetRemainingTime()
    {
        if (clock.TimeUntil(PinballData.buttonResetStartedAt.AddDays(ButtonResetDurationDays)) <= TimeSpan.Zero)
        {
            PinballData.buttonResetStartedAt = clock.Today;
            storage.SaveSoon();
        }

        return (float)clock.TimeUntil(PinballData.buttonResetStartedAt.AddDays(ButtonResetDurationDays)).TotalSeconds;
    }

    private void OnRewardClaimed(RewardClaimedSignal signal)
    {
        if (signal.reward.type != RewardType.Pinball)
            return;

        var (type, amount) = signal.reward.pinball;
        switch (type)
        {
            case PinballRewardType.Wheat:
                AddWheat(amount);
                break;
            case PinballRewardType.Egg:
                AddEggs(amount);
                break;
            case PinballRewardType.Ball:
                AddBalls(amount, signal.resourceInfo, canExceed: true);
                break;
            case PinballRewardType.Sickle:
                AddSickles(amount);
                break;
        }
    }
}
