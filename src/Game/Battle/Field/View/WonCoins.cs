namespace Sproutmere;

/// <summary>Pays the coins that are won in a battle. They fly to their counter and are added there, but a saved battle has them at once.</summary>
public sealed class WonCoins(CurrencyManager currencyManager)
{
    public int InFlight { get; private set; }

    /// <param name="from">On the screen.</param>
    public void Pay(int amount, CoinParticleController flight, Vector2 from, ResourceInfo source)
    {
        InFlight += amount;
        flight.PlayAtScreenPos(from, amount, () =>
        {
            InFlight -= amount;
            currencyManager.Add(CurrencyType.Coin, amount, source);
        });
    }
}
