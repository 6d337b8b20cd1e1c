using Pelico.Sdk.Configuration;
using Sproutmere.Engine;
using TobHelper;
using static Sproutmere.PvPLeagueType;

namespace Sproutmere.Tests;

/// <summary>The ladder, the booking of matches, and the rewards on the way.</summary>
public sealed class LeagueTests
{
    [Theory]
    [InlineData(Bronze, 10, -15, Bronze, 0)] // nobody falls out of the lowest
    [InlineData(Bronze, 50, 30, Bronze, 80)]
    [InlineData(Silver, 5, -15, Bronze, 140)]
    [InlineData(Silver, 5, -400, Bronze, -245)] // the next defeat leads no further down, because there is nothing
    [InlineData(Silver, -245, 30, Silver, -215)] // a win leads nobody down
    [InlineData(Silver, 340, 30, Gold, 20)]
    [InlineData(Diamond, 890, 30, Diamond, 900)] // the end of the ladder
    public void CupsLeadThroughTheLeagues(PvPLeagueType league, int cups, int earned, PvPLeagueType newLeague, int newCups)
    {
        using var game = new TestGame(data =>
            data.pvp.league = new() { current = league, progress = Diamond, cupAmount = cups, earnedCup = earned, winStreak = 1 });
        var change = Take(game);

        var saved = game.Data.pvp.league;
        Assert.Equal((newLeague, newCups, 0), (saved.current, saved.cupAmount, saved.earnedCup));
        Assert.Equal((league, newLeague, newCups), (change.From.type, change.To.type, change.CupAmount));
        Assert.Equal(league == newLeague ? 1 : 0, saved.winStreak);
    }

    [Fact]
    public void LeavingALeagueForTheFirstTimePaysWhatIsLeftThereOnce()
    {
        var bronze = PvPRepository.Read().leagues[0];
        using var game = new TestGame(data => data.pvp.league = new() { cupAmount = bronze.promotionThreshold - 5, lastClaimedIndex = 0, earnedCup = 30 });
        List<PvPLeaguePromoteSignal> promotions = [];
        game.Signals.Subscribe<PvPLeaguePromoteSignal>(promotions.Add);

        RewardData[] left = [.. bronze.rewards.Skip(1).Select(step => step.reward), bronze.promotionReward];
        Assert.Equal(left.Select(reward => reward.ToText()), Take(game).Rewards.Select(promise => promise.reward));
        Assert.Equal([RewardState.ToCome, RewardState.ToCome, RewardState.ToCome, RewardState.ToCome], StepsOf(game));
        Assert.Empty(Take(game, -40).Rewards);
        Assert.All(StepsOf(game), state => Assert.Equal(RewardState.Claimed, state)); // back in Bronze
        Assert.Empty(Take(game, 30).Rewards);
        Assert.Equal([(Silver, true), (Silver, false)], promotions.Select(signal => (signal.data.type, signal.isPromoted)));
    }

    [Fact]
    public void StepsAreClaimedTogetherAndOnce()
    {
        using var game = new TestGame(data => data.pvp.league = new() { cupAmount = 90 });
        Assert.Equal([RewardState.Ready, RewardState.Ready, RewardState.ToCome], StepsOf(game));
        game.Do(() => game.Service<PvPRewardManager>().ClaimAllLeagueRewards());
        Assert.Equal([RewardState.Claimed, RewardState.Claimed, RewardState.ToCome], StepsOf(game));
        Assert.Equal(2, game.Data.rewards.pending.Count);
    }

    /// <summary>In whatever way the player leaves, it is one defeat.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AMatchThatWasLeftIsBookedOnce(bool isQuit)
    {
        using var game = new TestGame();
        game.Do(() =>
        {
            game.Service<PvPManager>().StartMatchmaking();
            GameManager.Mode = GameMode.PvP;
            if (isQuit)
                game.Signals.Fire(new StageEndedSignal(false, -1, "Quit"));
        });
        var saved = game.Close();
        for (var start = 1; start <= 2; start++)
        {
            using var next = new TestGame(savedGame: saved);
            next.Do(() => next.Signals.Fire(new StageEndedSignal(false, -1, "Quit"))); // nothing more to lose
            Assert.Equal((-10, 1), (next.Data.pvp.league.earnedCup, next.Data.pvp.league.loseStreak));
            saved = next.Close();
        }
    }

    [Fact]
    public void ThreeWinsBringStrongerOpponentsAndTwoDefeatsWeakerOnes()
    {
        using var game = new TestGame();
        (bool IsWin, DifficultyType Next)[] matches =
        [
            (true, DifficultyType.Easy), (true, DifficultyType.Easy), (false, DifficultyType.Easy), // the count begins anew
            (true, DifficultyType.Easy), (true, DifficultyType.Easy), (true, DifficultyType.Medium),
            (true, DifficultyType.Medium), (true, DifficultyType.Medium), (true, DifficultyType.Hard),
            (true, DifficultyType.Hard), (true, DifficultyType.Hard), (true, DifficultyType.Hard),
            (false, DifficultyType.Hard), (false, DifficultyType.Medium),
        ];
        foreach (var (isWin, next) in matches)
        {
            game.Do(() => game.Service<PvPManager>().FinishMatch(isWin));
            Assert.Equal(next, game.Data.pvp.league.difficulty);
        }
    }

    [Theory]
    [InlineData(0, 0, 3)]
    [InlineData(50, 34, 66)]
    [InlineData(145, 101, 150)] // within the league
    [InlineData(300, 210, 210)] // after a climb of two leagues at once
    public void OpponentsHaveAboutAsManyCupsAsThePlayer(int cups, int least, int most)
    {
        using var game = new TestGame(data => data.pvp.league.cupAmount = cups);
        var league = game.Service<PvPManager>();
        var drawn = Enumerable.Range(0, 500).Select(_ =>
        {
            game.Do(league.StartMatchmaking);
            return league.CurrentOpponentProfile.crownAmount;
        }).ToArray();
        Assert.Equal((least, most), (drawn.Min(), drawn.Max()));
    }

    [Fact]
    public void EachDayHasItsOwnWins()
    {
        using var game = new TestGame();
        var wins = game.Service<PvPDailyWinRewardManager>();
        game.Do(() => game.Service<PvPManager>().FinishMatch(isWin: false));
        Assert.False(wins.HasClaimable);

        Win(game, 2);
        game.Do(() => wins.Claim());
        Assert.Equal(PvPRepository.Read().dailyWinRewards.Take(2).Select(reward => reward.ToText()), game.Data.rewards.pending.Select(promise => promise.reward));
        Win(game, 7);
        Assert.Equal([RewardState.Claimed, RewardState.Claimed, RewardState.Ready, RewardState.Ready, RewardState.Ready],
            Enumerable.Range(0, 5).Select(wins.GetState));
        game.Do(() => wins.Claim());
        Assert.True(wins.IsAllClaimed);

        game.Loop.Clock.Offset += TimeSpan.FromDays(1);
        Assert.Equal((false, false), (wins.IsAllClaimed, wins.HasClaimable));
        Win(game, 1);
        game.Loop.Clock.Offset += TimeSpan.FromDays(1); // too late to claim it
        Assert.False(wins.HasClaimable);
    }

    [Theory]
    [InlineData("\"energyCost\": 77", false)] // without leagues
    [InlineData("\"energyCost\": 77, \"leagues\": [LEAGUES], \"dailyWin\": [WINS]", true)]
    [InlineData("\"energyCost\": 0, \"leagues\": [LEAGUES], \"dailyWin\": [WINS]", false)]
    public void TheConfigurationReplacesTheLeaguesOrNothing(string rules, bool isTaken)
    {
        const string Gems = """{ "type": "Currency", "amount": 9, "value": "Gem" }""";
        var own = PvPRepository.Read();
        var leagues = own.leagues.Select(league => $$"""
            {
                "league": "{{league.type}}", "pointsAtWin": 20, "pointsAtLose": -5, "promotionThreshold": 1000,
                "winReward": { "type": "Currency", "amount": 50, "value": "SeedToken" }, "promotionReward": {{Gems}},
                "leagueRewards": [{{string.Join(',', league.rewards.Select((_, i) => $$"""{ "threshold": {{i}}, "reward": {{Gems}} }"""))}}]
            }
            """);
        rules = rules.Replace("LEAGUES", string.Join(',', leagues)).Replace("WINS", string.Join(',', own.dailyWinRewards.Select(_ => Gems)));
        using var game = new TestGame(_ => Config.Service.Initialize($$"""{ "side_modes": { "pvp": { "unlockLevel": 3, {{rules}} } } }"""));

        var silver = game.Service<PvPLeagueRepository>().GetLeague(Silver);
        var ownSilver = own.leagues.Single(league => league.type == Silver);
        var ownCost = game.Service<GameModeRepository>().Rules[GameMode.PvP].EnergyCost;
        Assert.Equal(isTaken ? 77 : ownCost, game.Service<PvPManager>().Settings.EnergyCost);
        Assert.Equal(isTaken ? (20, 50) : (ownSilver.cupAtWin, ownSilver.seedTokenAtWin), (silver.cupAtWin, silver.seedTokenAtWin));
        Assert.Equal(ownSilver.seedTokenAtLose, silver.seedTokenAtLose);
    }

    private static void Win(TestGame game, int matches)
    {
        for (var i = 0; i < matches; i++)
            game.Do(() => game.Service<PvPManager>().FinishMatch(isWin: true));
    }

    private static IReadOnlyList<RewardState> StepsOf(TestGame game) => game.Service<PvPRewardManager>().GetLeagueRewards();

    private static PvPCupChange Take(TestGame game, int earned = 0)
    {
        PvPCupChange change = null;
        game.Do(() =>
        {
            game.Data.pvp.league.earnedCup += earned;
            change = game.Service<PvPLeagueManager>().TakeEarnedCups();
        });
        return change;
    }
}
