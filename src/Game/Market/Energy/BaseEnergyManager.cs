namespace Sproutmere;

/// <summary>
/// Keeps one type of energy. It regenerates up to its limit, even while the game is closed; gifts and refills
/// can go beyond the limit.
/// </summary>
public abstract class BaseEnergyManager(
    EnergyType type, EnergyRepository repository, IStorage storage, SignalBus signalBus, Clock clock,
    GameModeManager gameModes, Cashier cashier) : IInitializable, IRewardTaker
{
    private const int GemCostMaxMultiplier = 5;

    public IReadOnlyList<RewardType> Takes => [RewardType.Energy];
    public int EnergyToPlay => repository.EnergyToPlay;
    public int AdEnergyGainAmount => repository.AdEnergyGainAmount;
    public int PurchaseEnergyGainAmount => repository.PurchaseEnergyGainAmount;
    public int MaxEnergyAdClaimAmount => repository.MaxEnergyAdClaimAmount;

    protected Data Data => storage.Data;
    protected SignalBus SignalBus => signalBus;
    protected abstract BaseEnergyStorage EnergyData { get; }

    private TimeSpan Interval => TimeSpan.FromMinutes(repository.EnergyGainIntervalMin);

    public void Initialize()
    {
        signalBus.Subscribe<RewardClaimedSignal>(OnRewardClaimed);
        CheckInitialEnergy();
    }

    public int GetCurrentEnergy()
    {
        CheckInitialEnergy();
        return EnergyData.currentEnergy;
    }

    /// <summary>Energy regenerates up to this limit.</summary>
    public int GetEnergyCap() => repository.DefaultEnergyCap;

    /// <summary>Whether energy is growing.</summary>
    public bool IsTimerActive()
    {
        SetTimerState();
        return EnergyData.startedAt != default;
    }

    /// <summary>Seconds that one energy takes.</summary>
    public float GainSeconds => (float)Interval.TotalSeconds;

    /// <summary>Seconds until the next energy has regenerated.</summary>
    public float GetRemainingTimeInterval() => (float)(EnergyData.startedAt + Interval - clock.UtcNow).TotalSeconds + 0.5f;

    /// <summary>Adds the energy that has regenerated since the last call.</summary>
    public void CheckInitialEnergy()
    {
        SetTimerState();
        if (EnergyData.startedAt == default)
            return;

        var grown = (int)Math.Min(int.MaxValue / 2, Math.Floor((clock.UtcNow - EnergyData.startedAt) / Interval));
        if (grown < 1)
            return;

        // The time for the next energy continues.
        if (EnergyData.currentEnergy + grown < GetEnergyCap())
            EnergyData.startedAt += grown * Interval;
        TryAddEnergy(grown, ResourceInfo.Source(ResourceFrom.Other, "Regeneration"));
    }

    /// <summary>Whether there is enough for one play.</summary>
    public bool CanPay(GameMode mode) => GetCurrentEnergy() >= gameModes.GetEnergyToPlay(mode);

    /// <summary>Pays for one play.</summary>
    public bool ConsumeEnergy(GameMode mode) => ConsumeEnergy(gameModes.GetEnergyToPlay(mode), mode);

    public bool ConsumeEnergy(int amount, GameMode mode)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(amount);
        if (GetCurrentEnergy() < amount)
            return false;

        EnergyData.currentEnergy -= amount;
        SetTimerState();
        storage.SaveSoon();
        var resourceInfo = ResourceInfo.Sink(ResourceSink.GameMode, $"{mode}");
        FireEnergyChanged(-amount, EnergyData.currentEnergy, resourceInfo, immediate: true);
        return true;
    }

    /// <summary>Adds energy up to the limit. Returns whether there was any room.</summary>
    public bool TryAddEnergy(int amount, ResourceInfo resourceInfo)
    {
        var room = Math.Min(amount, GetEnergyCap() - EnergyData.currentEnergy);
        if (room <= 0)
            return false;

        AddEnergy(room, resourceInfo);
        return true;
    }

    /// <summary>Adds all of it, also beyond a full store.</summary>
    public void AddEnergy(int amount, ResourceInfo resourceInfo, bool immediate = false)
    {
        EnergyData.currentEnergy += amount;
        SetTimerState();
        storage.SaveSoon();
        FireEnergyChanged(amount, EnergyData.currentEnergy, resourceInfo, immediate);
    }

    /// <summary>Gems for the next refill: each of a day costs more than the one before.</summary>
    public int GetGemCost() => repository.PopupGemCost * Today().energyCostMultiplierAmount;

    public int GetPurchaseRemainingAmount() => repository.MaxEnergyPurchaseAmount - Today().energyPurchaseAmount;

    public int GetAdRemainingAmount() => repository.MaxEnergyAdClaimAmount - Today().energyAdClaimAmount;

    public bool IsPurchaseAvailable() => GetPurchaseRemainingAmount() > 0;

    public bool IsAdAvailable() => GetAdRemainingAmount() > 0;

    /// <summary>Refills for gems, as long as the day allows it. Whoever has too few is told what to do.</summary>
    /// <param name="source">What the player wanted to play.</param>
    /// <param name="onGemsBought">Runs if he has bought some at once.</param>
    public bool TryPurchase(string source, Action onGemsBought)
    {
        var cost = GetGemCost();
        if (!IsPurchaseAvailable() || !cashier.TryPay(new(CurrencyType.Gem, cost), ResourceInfo.Sink(ResourceSink.GameMode, source), onGemsBought))
            return false;

        EnergyData.energyPurchaseAmount++;
        EnergyData.energyCostMultiplierAmount = Math.Min(GemCostMaxMultiplier, EnergyData.energyCostMultiplierAmount + 1);
        AddEnergy(PurchaseEnergyGainAmount, ResourceInfo.Source(ResourceFrom.EnergyPopup, source));
        return true;
    }

    /// <summary>Refills after an ad was watched.</summary>
    public void ClaimAd(string source)
    {
        Today().energyAdClaimAmount++;
        AddEnergy(AdEnergyGainAmount, ResourceInfo.Source(ResourceFrom.RewardedVideoAd, source));
    }

    protected abstract void FireEnergyChanged(int value, int total, ResourceInfo resourceInfo, bool immediate);

    private void SetTimerState()
    {
        if (EnergyData.currentEnergy >= GetEnergyCap())
            EnergyData.startedAt = default;
        else if (EnergyData.startedAt == default)
            EnergyData.startedAt = clock.UtcNow;
    }

    // The saved record. Its daily counts restart each local day.
    private BaseEnergyStorage Today()
    {
        if (clock.BeginsDay(ref EnergyData.lastAdUsedAt))
        {
            EnergyData.energyPurchaseAmount = EnergyData.energyAdClaimAmount = 0;
            EnergyData.energyCostMultiplierAmount = 1;
        }

        return EnergyData;
    }

    private void OnRewardClaimed(RewardClaimedSignal signal)
    {
        // A higher limit comes with the energy to fill it.
        if (signal.reward.type == RewardType.Energy && signal.reward.energy.type == type)
        {
            var isCapacity = signal.reward.energy.statType == EnergyStatType.Capacity;
            AddEnergy(signal.reward.GetAmount(), signal.resourceInfo, immediate: isCapacity);
        }
    }
}

/// <summary>Energy for the campaign.</summary>
public sealed class MainEnergyManager(
    EnergySettings settings, IStorage storage, SignalBus signalBus, Clock clock,
    GameModeManager gameModes, Cashier cashier)
    : BaseEnergyManager(EnergyType.Main, settings.Main, storage, signalBus, clock, gameModes, cashier)
{
    protected override BaseEnergyStorage EnergyData => Data.energyStorage.mainEnergy;

    protected override void FireEnergyChanged(int value, int total, ResourceInfo resourceInfo, bool immediate) =>
        SignalBus.Fire(new EnergyChangedSignal(value, total, resourceInfo, immediate));
}

/// <summary>Energy for the side modes.</summary>
public sealed class GameModesEnergyManager(
    EnergySettings settings, IStorage storage, SignalBus signalBus, Clock clock,
    GameModeManager gameModes, Cashier cashier)
    : BaseEnergyManager(EnergyType.GameMode, settings.GameModes, storage, signalBus, clock, gameModes, cashier)
{
    protected override BaseEnergyStorage EnergyData => Data.energyStorage.modesEnergy;

    protected override void FireEnergyChanged(int value, int total, ResourceInfo resourceInfo, bool immediate) =>
        SignalBus.Fire(new GameModesEnergyChangedSignal(value, total, resourceInfo));
}
