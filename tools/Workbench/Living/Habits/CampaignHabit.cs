using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>Plays the next level as long as there is energy for it. One that was left is continued first.</summary>
public sealed class CampaignHabit : IHabit
{
    private int _levelTried;

    public string Activity => "campaign";

    public bool Follow(LivingPlayer player)
    {
        var energy = player.Service<MainEnergyManager>();
        if (!player.Game.Data.levelProgress.HasActiveGame && energy.GetCurrentEnergy() < energy.EnergyToPlay)
            return false;

        if (player.Fight(battle => battle.Start()) is not { } report)
            return true;

        player.Today.tries++;
        player.Today.wins += report.won ? 1 : 0;
        if (report.level > _levelTried)
            player.Today.firstTries[report.level] = report.won;
        _levelTried = report.level;
        return true;
    }
}
