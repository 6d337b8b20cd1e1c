namespace TobHelper;

/// <summary>
/// Keeps the period in which battles may run faster. It also passes outside of battles. What is added to a running period
/// extends it.
/// </summary>
public sealed class GameSpeedManager(
    SignalBus signalBus, IStorage storage, CurrencyManager currencyManager, SegmentationConfigProvider segmentation, Clock clock)
    : IInitializable, IRewardTaker
{
    private const int Unlimited = -1;

    private readonly GameSpeedRepository _repository = Settings.Read<GameSpeedRepository>("game-speed");

    public IReadOnlyList<RewardType> Takes => [RewardType.SpeedUp];

    /// <summary>Whether there is time left.</summary>
    public bool IsActive { get; private set; }

    private GameSpeedStorage Saved => storage.Data.gameSpeed;

    public void Initialize()
    {
        signalBus.Subscribe<RewardClaimedSignal>(OnRewardClaimed);
        Check();
    }

    /// <summary>The first period is a gift.</summary>
    public bool HasFree() => Saved.hasFree;

    public bool HasInfinite() => Saved.duration < 0 && Saved.startedAt == default;

    /// <summary>Seconds, or -1 without a period that ends.</summary>
    public float GetRemainingTime() => Saved.startedAt == default || Saved.duration < 0
        ? -1
        : (float)((Saved.startedAt - clock.Now).TotalSeconds + Saved.duration * 60.0);

    /// <summary>Whether there is speed-up time for ads at all.</summary>
    public bool IsRewardedAvailable() => segmentation.GameSpeedRVEnabled;

    /// <summary>Whether today's ad has not been watched yet.</summary>
    public bool HasAd() => IsRewardedAvailable() && Saved.lastAdUsedAt.Date != clock.Today;

    public GameSpeedPackage GetPackage(GameSpeedPackageType type) => _repository.packages.FirstOrDefault(package => package.type == type);

    public bool HasFirstTimeBonus(GameSpeedPackageType type) => !Saved.purchases.Contains(type);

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
            (Saved.startedAt, Saved.duration) = (clock.Now, minutes);
        IsActive = true;
        storage.Save(true);
    }

    /// <summary>Gives the contents of a package that has been paid for.</summary>
    public void Grant(GameSpeedPackageType type)
    {
        if (GetPackage(type) is not { } package)
            return;

        if (type == GameSpeedPackageType.GameSpeedPackageFree)
            Saved.hasFree = false;
        else if (type == GameSpeedPackageType.GameSpeedPackageAds)
            Saved.lastAdUsedAt = clock.Today;
        else if (HasFirstTimeBonus(type))
        {
            Saved.purchases.Add(type);
            currencyManager.Add(package.firstTimeReward, ResourceInfo.Source(ResourceFrom.InAppPurchase, $"{type}"));
        }

        SetOrAddDuration(package.duration);
    }

    private void OnRewardClaimed(RewardClaimedSignal signal)
    {
        if (signal.reward.GetDuration() > 0)
            SetOrAddDuration(signal.reward.GetDuration());
    }
}

public sealed class GameSpeedStorage
{
    public bool hasFree = true;
    public DateTime lastAdUsedAt;
    public DateTime startedAt; // default if there is no period, or one without end
    public int duration; // minutes; -1 for ever
    public List<GameSpeedPackageType> purchases = [];
}

partial class Data
{
    public GameSpeedStorage gameSpeed = new();
}
