namespace TobHelper;

/// <summary>
/// Keeps the period in which battles may run faster. It also passes outside of battles, but not while a fight is paused. What is
/// added to a running period extends it.
/// </summary>
public sealed class GameSpeedManager(
    SignalBus signalBus, IStorage storage, SegmentationConfigProvider segmentation, Clock clock) : IInitializable, IRewardTaker
{
    private const int Unlimited = -1;

    private readonly GameSpeedSettings _settings = GameSpeedSettings.Read();

    public IReadOnlyList<RewardType> Takes => [RewardType.SpeedUp];

    /// <summary>Whether there is time left.</summary>
    public bool IsActive { get; private set; }

    /// <summary>What an ad brings.</summary>
    public int AdMinutes => _settings.AdMinutes;

    private GameSpeedStorage Saved => storage.Data.gameSpeed;

    public void Initialize()
    {
        signalBus.Subscribe<RewardClaimedSignal>(OnRewardClaimed);
        Check();
    }

    public bool CanUse(RewardData reward) => !HasInfinite();

    /// <summary>The first period is a gift.</summary>
    public bool HasFree() => Saved.hasFree;

    public bool HasInfinite() => Saved.duration < 0 && Saved.startedAt == default;

    /// <summary>Seconds, or -1 without a period that ends.</summary>
    public float GetRemainingTime() => Saved.startedAt == default || Saved.duration < 0
        ? -1
        : (float)((Saved.startedAt - clock.UtcNow).TotalSeconds + Saved.duration * 60.0);

    /// <summary>Whether there is speed-up time for ads at all.</summary>
    public bool IsRewardedAvailable() => segmentation.GameSpeedRVEnabled;

    /// <summary>Whether today's ad has not been watched yet.</summary>
    public bool HasAd() => IsRewardedAvailable() && Saved.lastAdUsedAt < clock.Today;

    /// <summary>Clears a period that is over.</summary>
    public void Check()
    {
        if (Saved.startedAt != default && GetRemainingTime() <= 0)
            (Saved.startedAt, Saved.duration) = (default, 0);
        IsActive = Saved.startedAt != default || Saved.duration < 0;
    }

    /// <param name="minutes">Below 0 for no end.</param>
    public void SetOrAddDuration(int minutes)
    {
        if (HasInfinite())
            return;

        if (minutes < 0)
            (Saved.startedAt, Saved.duration) = (default, Unlimited);
        else if (GetRemainingTime() > 0)
            Saved.duration += minutes;
        else
            (Saved.startedAt, Saved.duration) = (clock.UtcNow, minutes);
        IsActive = true;
        storage.SaveSoon();
    }

    /// <summary>Gives back the time of a pause.</summary>
    public void Extend(float seconds)
    {
        if (Saved.startedAt != default)
            Saved.startedAt += TimeSpan.FromSeconds(seconds);
    }

    public void TakeFree()
    {
        Saved.hasFree = false;
        SetOrAddDuration(_settings.FreeMinutes);
    }

    /// <summary>The player has watched the ad.</summary>
    public void TakeForAd()
    {
        Saved.lastAdUsedAt = clock.Today;
        SetOrAddDuration(_settings.AdMinutes);
    }

    private void OnRewardClaimed(RewardClaimedSignal signal)
    {
        if (signal.reward.type == RewardType.SpeedUp && signal.reward.GetDuration() != 0)
            SetOrAddDuration(signal.reward.GetDuration());
    }
}

public sealed class GameSpeedStorage
{
    public bool hasFree = true;
    public DateOnly lastAdUsedAt;
    public DateTime startedAt; // default if there is no period, or one without end
    public int duration; // minutes; -1 for ever
}

partial class Data
{
    [ChangesWithTime] public GameSpeedStorage gameSpeed = new();
}
