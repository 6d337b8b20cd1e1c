using System.Globalization;

namespace Sproutmere;

/// <summary>Holds the player's play money. Each day brings some, so that buying stays a choice.</summary>
public sealed class Wallet(StoreSettings settings, IStorage storage, GameLoop loop) : IInitializable
{
    private StoreStorage Saved => storage.Data.store;

    public decimal Money
    {
        get
        {
            AddPocketMoney();
            return Saved.money;
        }
    }

    public void Initialize() => AddPocketMoney();

    /// <summary>As on a price tag: $4.99.</summary>
    public string Write(decimal money) => settings.Wallet.Currency + money.ToString("0.00", CultureInfo.InvariantCulture);

    internal void Take(decimal amount) => Saved.money = Money - amount;

    // A clock that was set back brings no money. If it was ahead before, the days are counted from today again.
    private void AddPocketMoney()
    {
        var today = loop.Clock.Today;
        var days = (today - Saved.lastPocketMoney).Days;
        if (Saved.lastPocketMoney == default)
            Saved.money = settings.Wallet.Start;
        else if (days > 0)
            Saved.money += settings.Wallet.PerDay * Math.Min(days, settings.Wallet.CatchUpDays);
        else if (days >= -1)
            return;

        Saved.lastPocketMoney = today;
        storage.Save(true);
    }
}
