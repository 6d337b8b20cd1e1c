using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>Upgrades heroes and sprinklers, with wild cards where others are missing, and takes the strongest into the deck.</summary>
public sealed class CollectionHabit : IHabit
{
    public string Activity => "collection";

    public bool Follow(LivingPlayer player)
    {
        var (heroes, sprinklers) = (player.Service<SoldierManager>(), player.Service<SprinklerManager>());
        var isCompleted = CompleteCards(player, heroes);
        if (!isCompleted && !heroes.HasAnyUpgradable() && !sprinklers.HasAnyUpgradable())
            return false;

        player.Do(() =>
        {
            player.Think(player.Game.Upgrade(heroes) + player.Game.Upgrade(sprinklers));
            player.Game.ChooseDeck();
        });
        return true;
    }

    /// <summary>Turns wild cards into those that a hero of the deck needs for his next level.</summary>
    private static bool CompleteCards(LivingPlayer player, SoldierManager heroes)
    {
        var (cards, decks) = (player.Service<CardManager>(), player.Service<DeckManager>());
        var isCompleted = false;
        player.Game.Do(() =>
        {
            foreach (var hero in heroes.GetUnlockeds().Where(hero => decks.IsActiveOnDeck(hero) && !heroes.IsMaxed(hero)))
            {
                var cost = heroes.GetCurrentUpgradeCost(hero);
                var missing = cost.cardCost - cards.Get(hero);
                isCompleted |= missing > 0 && heroes.HasUpgradeCurrency(cost.currencyCost) && cards.TryConvertUniversal(heroes.GetInfo(hero), missing);
            }
        });
        return isCompleted;
    }
}
