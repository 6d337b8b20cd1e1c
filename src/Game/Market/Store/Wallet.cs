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

    private void AddPocketMoney()
    {
        var last = Saved.lastPocketMoney;
        if (!loop.Clock.BeginsDay(ref Saved.lastPocketMoney))
            return;

        var days = Saved.lastPocketMoney.DayNumber - last.DayNumber;
        if (last == default)
            Saved.money = settings.Wallet.Start;
        else
            Saved.money += settings.Wallet.PerDay * Math.Clamp(days, 0, settings.Wallet.CatchUpDays);
        storage.SaveSoon();
    }
}
