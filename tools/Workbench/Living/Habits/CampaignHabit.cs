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

        var (isFirstTry, today) = (report.level > _levelTried, player.Today);
        _levelTried = report.level;
        today.tries++;
        today.firstTries += isFirstTry ? 1 : 0;
        if (report.won)
        {
            today.wins++;
            today.firstWins += isFirstTry ? 1 : 0;
        }

        return true;
    }
}
