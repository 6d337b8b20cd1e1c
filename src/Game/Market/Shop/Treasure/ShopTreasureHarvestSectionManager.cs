namespace TobHelper;

/// <summary>Counts the ads of the treasure harvest and pays for them.</summary>
public sealed class ShopTreasureHarvestSectionManager(
    ShopSettings settings, IStorage storage, CurrencyManager currencyManager, Clock clock)
{
    public TreasureHarvestSettings Settings => settings.TreasureHarvest;

    /// <summary>Ads since the last final reward.</summary>
    public int Progress => Saved.progress;

    /// <summary>Until the next ad; 0 if it can be watched now.</summary>
    public float SecondsToReady
    {
        get
        {
            return MathF.Max(0, (float)(Saved.lastClaimedAt.AddMinutes(Settings.RefreshMinutes) - clock.UtcNow).TotalSeconds);
        }
    }

    public bool IsReadyToClaim => SecondsToReady == 0;

    private ShopTreasureHarvestSectionStorage Saved => storage.Data.shop.treasureHarvest;

    /// <summary>Pays for an ad.</summary>
    /// <returns>Whether it was the one that brings the final reward.</returns>
    public bool Claim()
    {
        Saved.lastClaimedAt = clock.UtcNow;
        Saved.progress++;
        currencyManager.Add(Settings.RewardPerWatch, ResourceInfo.Source(ResourceFrom.Shop, "TreasureHarvestWatch"));
        if (Saved.progress < Settings.Goal)
            return false;

        Saved.progress = 0;
        currencyManager.Add(Settings.RewardFinal, ResourceInfo.Source(ResourceFrom.Shop, "TreasureHarvestFinal"));
        return true;
    }
}

public sealed class ShopTreasureHarvestSectionStorage
{
    public int progress;

    /// <summary>UTC.</summary>
    public DateTime lastClaimedAt;
}

partial class ShopStorage
{
    public ShopTreasureHarvestSectionStorage treasureHarvest = new();
}
