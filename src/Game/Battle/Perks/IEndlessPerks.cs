namespace Sproutmere;

/// <summary>
/// What perks can change where the player buys cards of a deck with coins that arrive by themselves. The mode that has this binds it.
/// </summary>
public interface IEndlessPerks
{
    /// <summary>The player's heroes who are not in the deck yet; none if the deck is full.</summary>
    IReadOnlyList<SoldierType> GetOfferableSoldiers();

    /// <summary>The same for sprinklers.</summary>
    IReadOnlyList<SprinklerType> GetOfferableSprinklers();

    void AddDeckItem(SoldierType hero);

    void AddDeckItem(SprinklerType sprinkler);

    /// <param name="coins">More with each payment.</param>
    void AddCoinProductionAmountPerk(int coins);

    /// <param name="seconds">Less between two payments.</param>
    void AddCoinProductionSpeedPerk(float seconds);
}
