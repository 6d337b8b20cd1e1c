namespace Sproutmere;

/// <summary>Keeps the coins that fly in the show room: a service as plain as most.</summary>
public sealed class CoinJar(UpgradeManager upgrades, SignalBus signalBus)
{
    /// <summary>Brings more coins with each harvest.</summary>
    public static UpgradeData Basket { get; } = new()
    {
        upgradeType = UpgradeType.Income,
        title = "A bigger basket",
        icon = "icons/coin-heap",
        upgradeValueRangeData = new() { isAddToExistingValue = true, startValue = 12, valueRanges = [new(new(2, 4), 4), new(new(5, 8), 6)] },
        UpgradePriceRangeData = new() { priceRanges = [new(new(2, 4), 24), new(new(5, 8), 60)] },
        max = true,
        maxValue = 8,
    };

    public int Coins { get; private set; }

    public int CoinsPerHarvest => (int)upgrades.GetValue(Basket);

    public void Add(int coins)
    {
        Coins += coins;
        signalBus.Fire(new CoinsAddedSignal(Coins));
    }

    public bool TryBuyBasket()
    {
        var price = (int)upgrades.GetPrice(Basket);
        if (upgrades.IsMaxed(Basket) || Coins < price)
            return false;

        upgrades.Upgrade(Basket);
        Add(-price);
        return true;
    }
}

/// <param name="Coins">All that are in the jar now.</param>
public readonly record struct CoinsAddedSignal(int Coins);
