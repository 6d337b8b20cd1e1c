namespace TobHelper;

/// <summary>Knows how far upgrades have come. Whoever sells one takes the price.</summary>
public sealed class UpgradeManager(IStorage storage)
{
    public float GetValue(UpgradeData upgrade) => Saved(upgrade) is { level: > 1 } save ? save.value : upgrade.upgradeValueRangeData.startValue;

    /// <summary>What the next level brings.</summary>
    public float GetNextValue(UpgradeData upgrade)
    {
        var values = upgrade.upgradeValueRangeData;
        return values.valueRanges.GetValue(Saved(upgrade).level + 1) + (values.isAddToExistingValue ? GetValue(upgrade) : 0);
    }

    /// <summary>What the next level costs.</summary>
    public float GetPrice(UpgradeData upgrade) => upgrade.UpgradePriceRangeData.priceRanges.GetValue(Saved(upgrade).level + 1);

    public bool IsMaxed(UpgradeData upgrade) => upgrade.max && Saved(upgrade).level >= upgrade.maxValue;

    public void Upgrade(UpgradeData upgrade)
    {
        var save = Saved(upgrade);
        (save.value, save.price) = (GetNextValue(upgrade), GetPrice(upgrade));
        save.level++;
        storage.SaveSoon();
    }

    private UpgradeSave Saved(UpgradeData upgrade) => storage.Data.upgrade.GetUpgradeSave(upgrade.upgradeType);
}
