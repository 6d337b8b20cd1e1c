using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>Upgrades heroes and sprinklers, and takes the strongest into the deck.</summary>
public sealed class CollectionHabit : IHabit
{
    public string Activity => "collection";

    public bool Follow(LivingPlayer player)
    {
        var (heroes, sprinklers) = (player.Service<SoldierManager>(), player.Service<SprinklerManager>());
        if (!heroes.HasAnyUpgradable() && !sprinklers.HasAnyUpgradable())
            return false;

        player.Do(() =>
        {
            player.Game.Upgrade(heroes);
            player.Game.Upgrade(sprinklers);
            player.Game.ChooseDeck();
        });
        return true;
    }
}
