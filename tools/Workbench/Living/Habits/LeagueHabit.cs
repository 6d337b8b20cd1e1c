using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>Plays some matches of the league a day, and takes what they have brought.</summary>
public sealed class LeagueHabit : IHabit
{
    private const int MatchesPerDay = 3;

    private int _day;
    private int _matches; // of that day

    public string Activity => "league";

    public bool Follow(LivingPlayer player) =>
        player.Service<PvPManager>().IsUnlocked && (CountCups(player) || TakeRewards(player) || LookAtSeason(player) || PlayMatch(player));

    // The page of the league counts them.
    private static bool CountCups(LivingPlayer player)
    {
        if (player.Service<PvPLeagueManager>().EarnedCup == 0)
            return false;

        player.Do(() => player.Game.Loop.Scene.Popup<PvPContentView>().Show());
        return true;
    }

    private static bool TakeRewards(LivingPlayer player)
    {
        var (steps, wins) = (player.Service<PvPRewardManager>(), player.Service<PvPDailyWinRewardManager>());
        if (steps.HasAnyClaimableReward())
            player.Do(() => steps.ClaimAllLeagueRewards());
        else if (wins.HasClaimable)
            player.Do(() => wins.Claim());
        else
            return false;
        return true;
    }

    private static bool LookAtSeason(LivingPlayer player)
    {
        var season = player.Service<PvPLeaderboardManager>();
        if (!season.HasNotification)
            return false;

        if (season.IsSeasonFinished)
        {
            player.Today.seasonPlace = player.Game.Ask(() => season.PlayerRank);
            player.Today.seasonWins = season.CupAmount / player.Service<PvPLeagueManager>().CurrentLeagueData.cupAtWin;
        }

        player.Do(() =>
        {
            season.ClearRecentlyActivated();
            if (season.IsSeasonClaimPending)
                season.ClaimReward();
            else
                player.Game.Loop.Scene.Popup<PvPLeaderboardPopup>().Show(); // begins the next one
        });
        return true;
    }

    private bool PlayMatch(LivingPlayer player)
    {
        if (_day != player.Today.day)
            (_day, _matches) = (player.Today.day, 0);
        if (_matches == MatchesPerDay || !player.TryFight(GameMode.PvP, battle => battle.StartMatch()))
            return false;

        _matches++;
        return true;
    }
}
