using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>
/// Closes the window whenever he has paid for something, and comes back at once. He must find what he has paid for, or his money.
/// </summary>
public static class HastyPlayer
{
    private const float Haste = 3; // seconds after the payment, at most

    public static Deal[] Deals { get; } =
    [
        .. BattleDeals.All, new DoubledRewards(GameMode.SprinklerScramble), new DoubledRewards(GameMode.Endless), new TowerBattle(), new PinballVolley(),
        new ConveyorRun(), new DiceRoll(),
    ];

    public static PaymentReport Pay(int seed) => Pay(Deals[seed % Deals.Length], seed);

    public static PaymentReport Pay(Deal deal, int seed)
    {
        var random = new Randomness(seed);
        using var game = new SilentGame(GiveEverything, seed: seed);
        deal.Enter(game);
        var before = deal.Look(game);
        deal.Pay(game);
        game.RunSeconds(random.Range(0f, Haste));
        game.Do(() => game.Storage.SaveNow()); // as when the window closes
        var closed = game.SavedGame;

        deal.Take(game);
        var after = deal.Look(game);
        using var next = new SilentGame(savedGame: closed, seed: seed);
        deal.Return(next);
        var found = deal.Look(next);
        return new()
        {
            mode = $"{deal.Mode}", deal = deal.Name, seed = seed, stayed = Deal.Compare(before, after), closed = Deal.Compare(before, found),
            fault = Deal.IsSame(before, after) ? "Nothing was paid for." : deal.FindFault(before, after, found),
        };
    }

    private static void GiveEverything(Data data)
    {
        data.currency.currencies = [new(CurrencyType.Gem, 5000), new(CurrencyType.SkipIts, 100)];
        (data.hammer.amount, data.shovel.amount) = (20, 20);
    }
}

/// <summary>What became of a payment. The names are those of the printed line.</summary>
public sealed class PaymentReport
{
    public string mode;
    public string deal;
    public int seed;

    /// <summary>What changes for somebody who doesn't close the window.</summary>
    public string stayed;

    /// <summary>And for this one.</summary>
    public string closed;

    /// <summary>Null if he has both the price and its worth, or neither.</summary>
    public string fault;
}
