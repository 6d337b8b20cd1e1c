namespace Sproutmere;

/// <summary>Counts the rerolls of a battle and sets their prices, which rise.</summary>
public sealed class RerollController(CurrencyManager currencyManager, SignalBus signalBus)
{
    private int _softCount; // since the previous wave was cleared
    private int _hardCount; // since the stage began
    private int _adsCount; // since the stage began, or the last revive that kept the placements

    public event Action OnFreeChanged;

    /// <summary>The rerolls that the player still has from perks.</summary>
    public int FreeCount
    {
        get;
        set
        {
            field = value;
            OnFreeChanged?.Invoke();
        }
    }

    /// <summary>How many were paid with coins, gems and ads, for a saved battle.</summary>
    public (int Coins, int Gems, int Ads) Counts
    {
        get => (_softCount, _hardCount, _adsCount);
        set => (_softCount, _hardCount, _adsCount) = value;
    }

    /// <summary>The prices of this battle.</summary>
    public RerollSettings Settings { get; set; } = new();

    /// <summary>Coins.</summary>
    public int GetSoftCost() => FreeCount > 0 ? 0 : Settings.softCosts.GetClamped(_softCount);

    /// <summary>Gems.</summary>
    public int GetHardCost() => Settings.hardCosts.GetClamped(_hardCount);

    /// <summary>How many rerolls were paid with an ad.</summary>
    public int GetAdsCount() => _adsCount;

    /// <summary>Whether the player's coins are enough for a reroll.</summary>
    public bool Has() => currencyManager.Has(CurrencyType.Coin, GetSoftCost());

    /// <summary>Counts a reroll and takes its coins. Gems and ads have been paid before.</summary>
    public void Use(RerollType type)
    {
        var cost = 0;
        if (FreeCount > 0)
            FreeCount--;
        else if (type == RerollType.RewardedAd)
            _adsCount++;
        else if (type == RerollType.Gem)
        {
            cost = GetHardCost();
            _hardCount++;
        }
        else if (type == RerollType.Coin)
        {
            cost = GetSoftCost();
            currencyManager.Remove(CurrencyType.Coin, cost, ResourceInfo.Sink(ResourceSink.Reroll, "Reroll"));
            _softCount++;
        }

        signalBus.Fire(new RerollSignal(cost, type));
    }

    public void ResetSoft() => _softCount = 0;

    public void ResetHard() => _hardCount = 0;

    public void ResetAds() => _adsCount = 0;

    public void Reset() => _softCount = _hardCount = _adsCount = 0;
}

public enum RerollType
{
    Undefined = 0,
    Coin = 1,
    Gem = 2,
    RewardedAd = 3,
}

public readonly record struct RerollSignal(int cost, RerollType rerollType);
