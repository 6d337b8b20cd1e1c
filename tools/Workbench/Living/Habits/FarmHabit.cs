using Sproutmere.Farm;
using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>Goes round the farm in each visit: harvests, helps what grows next, feeds the animals and takes what waits.</summary>
public sealed class FarmHabit : IHabit
{
    private static readonly TimeSpan Pause = TimeSpan.FromHours(1); // in which nothing gets ripe

    private DateTime _nextRound;

    public string Activity => "farm";

    public bool Follow(LivingPlayer player)
    {
        var now = player.Game.Loop.Clock.UtcNow;
        if (!player.Service<FarmManager>().IsUnlocked || now < _nextRound)
            return false;

        _nextRound = now + Pause;
        player.Do(() =>
        {
            Harvest(player);
            HelpGrowth(player);
            FeedAnimals(player);
        });
        if (player.Service<FarmAfkManager>() is var balls && balls.CanClaim() == FarmAfkClaimResult.Success)
            player.Do(() => balls.Claim());
        return true;
    }

    private static void Harvest(LivingPlayer player)
    {
        var fields = player.Service<FarmFieldManager>();
        for (var field = 0; field < fields.FieldCount; field++)
            fields.Harvest(field);
        fields.StartNextCycle();
    }

    private static void HelpGrowth(LivingPlayer player)
    {
        var (fields, boosts, tiers) = (player.Service<FarmFieldManager>(), player.Service<FarmBoostManager>(), player.Service<FarmSettings>().FertilizeTiers);
        foreach (var boost in FarmBoostManager.BoostTypes)
        {
            while (boosts.GetState(boost).IsFree && boosts.TryUse(boost, fieldIndex: (int)boost) == FarmBoostResult.Success)
            {
            }
        }

        // An equal share for each field does most.
        for (var field = 0; fields.Fertilize(field, tiers.Smallest()) == FarmFieldActionResult.Success; field = (field + 1) % fields.FieldCount)
        {
        }
    }

    private static void FeedAnimals(LivingPlayer player)
    {
        foreach (var crop in player.Service<FarmSettings>().Plants)
            player.Service<FarmInventoryManager>().Feed(crop.Id);
    }
}
