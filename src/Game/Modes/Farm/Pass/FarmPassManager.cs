namespace Sproutmere.Farm;

/// <summary>The farm's own pass. Its points come from feeding the animals, and all its rewards are free.</summary>
public sealed class FarmPassManager(
    FarmPassSettings settings, RewardManager rewardManager, IStorage storage, SignalBus signalBus, Clock clock, FarmManager farmManager,
    FarmSettings farmSettings) : PassManager(settings, rewardManager, storage, signalBus, clock), IInitializable
{
    private readonly IStorage _storage = storage;
    private readonly SignalBus _signalBus = signalBus;

    protected override string AnalyticsPrefix => "farm_bp";
    protected override BattlePassStorage State => _storage.Data.farmPass;
    protected override ResourceFrom ResourceSource => ResourceFrom.garden;
    protected override bool UsesAbsoluteXpThresholds => true;
    protected override bool IsUnlocked => farmManager.IsAvailable;

    public void Initialize()
    {
        _signalBus.Subscribe<FarmCropFedSignal>(OnCropFed);
        _signalBus.Subscribe<BattlePassSetUpdateSignal>(_ => PushNotification());
        PushNotification();
    }

    public override bool IsLevelReached(int level) => GetCurrentXp() >= GetXpThreshold(level);

    /// <summary>Gives the rewards of a step and of all before it that the player has not taken yet.</summary>
    public void ClaimStep(int level)
    {
        if (IsActive() && IsLevelReached(level))
            Claim([.. FindReady().Where(place => place.Level <= level)], [], $"{AnalyticsPrefix}_free_{level}");
    }

    private void OnCropFed(FarmCropFedSignal signal) =>
        AddPoints((int)(FarmWeightCurve.ToKilograms(signal.weightGrams) * farmSettings.FeedPointsPerKilogram));

    private void PushNotification() => farmManager.SetNotification(FarmNotificationSource.Pass, HasUnclaimedRewards());
}

public sealed record FarmPassSettings : PassSettings
{
    public static FarmPassSettings Read() => Settings.Read<FarmPassSettings>("farm-pass");

    public static IEnumerable<ContentFault> FindFaults() => Read().FindFaults("data/farm-pass.json", PassTrack.Free);
}
