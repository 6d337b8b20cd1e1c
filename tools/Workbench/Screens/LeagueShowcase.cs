using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>The league around its matches.</summary>
internal sealed class LeagueShowcase : Showcase
{
    public override IEnumerable<ScreenState> States =>
    [
        StateIn<PvPContentView>(null, game => OpenPage(game, PvPLeagueType.Silver, cups: 120)),
        StateIn<PvPContentView>("gold", game => OpenPage(game, PvPLeagueType.Gold, cups: 100, wins: 3, claimed: 1)),
        StateIn<PvPContentView>("new", game => OpenPage(game, PvPLeagueType.Bronze, cups: 0)),
        StateIn<PvPContentView>("all-won", game => OpenPage(game, PvPLeagueType.Diamond, cups: 900, wins: 5, claimed: 5)),
        StateIn<PvPEditProfilePopup>(null, game => OpenOver<PvPEditProfilePopup>(game)),
        StateIn<PvPLeaderboardPopup>(null, game => OpenOver<PvPLeaderboardPopup>(game, seasonCups: 130)),
        StateIn<PvPLeaderboardPopup>("below", game => OpenOver<PvPLeaderboardPopup>(game)),
        StateIn<PvPLeaderboardPopup>("claim", game => OpenOver<PvPLeaderboardPopup>(game, seasonCups: 290, hours: 48)),
        StateIn<PvPLeaderboardPopup>("climb", game => OpenOver<PvPLeaderboardPopup>(game, seasonCups: 250, lastRank: 12, seconds: 0.2f)),
        StateIn<PvPMatchmakingPopup>(null, OpenMatchmaking),
        StateIn<PvPMatchmakingPopup>("found", FindOpponent),
        StateIn<PopupPvPPromoteRewards>(null, game => Promote(game, PvPLeagueType.Silver, lastClaimed: 2)),
        StateIn<PopupPvPPromoteRewards>("many", game => Promote(game, PvPLeagueType.Gold, lastClaimed: -1)),
    ];

    public override void Fill(Data data) => data.pvp = new()
    {
        avatarIndex = 1,
        league = new() { current = PvPLeagueType.Silver, progress = PvPLeagueType.Silver, cupAmount = 120 },
    };

    private static void OpenPage(SilentGame game, PvPLeagueType league, int cups, int wins = 0, int claimed = 0, int earned = 0, int lastClaimed = 0)
    {
        game.Data.chapters = new() { endlessLevelIndex = 40, endlessChapterIndex = 9 };
        game.Data.pvp.league = new()
        {
            current = league, progress = league, cupAmount = cups, earnedCup = earned, lastClaimedIndex = lastClaimed,
            lastPromotionClaimedLeague = league - 1,
        };
        game.Data.pvp.dailyWinReward = new() { startedAt = game.Loop.Clock.UtcNow, currentIndex = wins - 1, claimedIndex = claimed - 1 };
        game.Do(game.Service<PvPLeaderboardManager>().Activate);
        RuneShowcase.OpenPage(game, TabContentType.GameModes);
        game.Do(() => game.Loop.Scene.Popup<PvPContentView>().Show());
        game.RunSeconds(3);
    }

    private static void OpenOver<T>(SilentGame game, int seasonCups = 0, int hours = 30, int lastRank = 50, float seconds = 2) where T : IPopup, IOnDemand
    {
        OpenPage(game, PvPLeagueType.Silver, cups: 120);
        for (var hour = 0; hour < hours; hour++)
        {
            game.Loop.Clock.Offset += TimeSpan.FromHours(1);
            game.Do(() => _ = game.Service<PvPLeaderboardManager>().PlayerRank); // somebody looks, and opponents gain
        }

        (game.Data.pvp.leaderboard.cupAmount, game.Data.pvp.leaderboard.previousPlayerRank) = (seasonCups, lastRank);
        game.Do(() => game.Loop.Scene.Popup<T>().Show());
        game.RunSeconds(seconds);
    }

    private static void OpenMatchmaking(SilentGame game)
    {
        OpenPage(game, PvPLeagueType.Silver, cups: 120);
        game.Click(LocalizationKey.battle);
        game.RunSeconds(1);
    }

    private static void FindOpponent(SilentGame game)
    {
        OpenMatchmaking(game);
        while (game.FindWords(LocalizationKey.opponent_found) == null)
            game.RunFrames(1);
        game.RunSeconds(0.5f);
    }

    private static void Promote(SilentGame game, PvPLeagueType league, int lastClaimed)
    {
        var cups = game.Service<PvPLeagueRepository>().GetLeague(league).promotionThreshold - 5;
        OpenPage(game, league, cups, earned: 30, lastClaimed: lastClaimed);
        game.RunSeconds(7);
    }
}
