using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>What all battles of side modes share.</summary>
internal static class SideModes
{
    private const float MinutesForBattle = 6; // who has less would have to leave it, and lose

    /// <summary>Pays with the energy of side modes, if there is enough.</summary>
    public static bool TryPay(this LivingPlayer player, GameMode mode) =>
        player.Game.Ask(() => player.Service<GameModesEnergyManager>().ConsumeEnergy(mode));

    /// <summary>Pays for a battle and plays it, if there is also time for it.</summary>
    public static bool TryFight(this LivingPlayer player, GameMode mode, Action<ScriptedPlayer> start)
    {
        if (player.MinutesLeft < MinutesForBattle || !player.TryPay(mode))
            return false;

        player.Count(mode, player.Fight(start)?.won == true);
        return true;
    }

    /// <summary>Notes a battle in the report of the day.</summary>
    public static void Count(this LivingPlayer player, GameMode mode, bool isWon)
    {
        var (tries, wins) = player.Today.sideBattles.GetValueOrDefault($"{mode}") ?? new(0, 0);
        player.Today.sideBattles[$"{mode}"] = new(tries + 1, isWon ? wins + 1 : wins);
    }
}
