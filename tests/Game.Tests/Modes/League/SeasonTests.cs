using TobHelper;

namespace Sproutmere.Tests;

/// <summary>A season of days, seen with a clock that is moved.</summary>
public sealed class SeasonTests : IDisposable
{
    private readonly TestGame _game = new();

    private PvPLeaderboardManager Season => _game.Service<PvPLeaderboardManager>();
    private PvPLeaderboardStorage Saved => _game.Data.pvp.leaderboard;

    public SeasonTests() => _game.Do(Season.Activate);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void OpponentsGainWhileThePlayerIsAwayAndStopWithTheSeason()
    {
        Assert.Equal((75, 75), (Season.PlayerProfiles.Count, Season.PlayerProfiles.DistinctBy(profile => profile.nameIndex).Count()));
        var begin = Saved.lastUpdateAt;
        var cups = Sum();

        Pass(1.9);
        Assert.Equal(cups, Sum());
        Pass(5); // 6.9 hours make three steps
        Assert.NotEqual(cups, cups = Sum());
        Assert.Equal(TimeSpan.FromHours(6), Saved.lastUpdateAt - begin);
        Pass(-3); // a clock that was set back
        Assert.Equal(cups, Sum());
        Pass(100);
        Assert.True(Season.IsSeasonFinished);
        Assert.NotEqual(cups, cups = Sum());
        Pass(100);
        Assert.Equal((cups, TimeSpan.FromHours(48)), (Sum(), Saved.lastUpdateAt - begin));

        int Sum()
        {
            using var _ = _game.Loop.Enter();
            return Season.PlayerProfiles.Sum(profile => profile.cupAmount);
        }
    }

    /// <summary>Else one win would be enough for the first place, as long as he doesn't look at the ranking.</summary>
    [Theory]
    [InlineData(1, 40, 60)]
    [InlineData(8, 5, 15)]
    [InlineData(20, 1, 1)]
    public void ThePlaceTellsHowOftenThePlayerHasWonEvenIfHeStaysAway(int wins, int best, int worst)
    {
        _game.Do(() => Season.AddCups(30 * wins));
        Pass(24 * 9);
        _game.Do(() => Assert.InRange(Season.PlayerRank, best, worst));
    }

    [Fact]
    public void ThePlayerStandsAboveThoseWithAsManyCups()
    {
        SetCups(600, 500, 400);
        _game.Do(() => Season.AddCups(500));
        Assert.Equal(2, Season.PlayerRank);
    }

    /// <summary>His place is final, and he gets its reward once; seasons that he has missed are counted.</summary>
    [Theory]
    [InlineData(3, true)]
    [InlineData(10, false)]
    public void TheBestAreRewardedAtTheEnd(int place, bool isOfTheBest)
    {
        SetCups([.. Enumerable.Range(1, 75).Select(cups => cups * 10)]);
        _game.Do(() => Season.AddCups((76 - place) * 10 + 5));
        Assert.False(Season.IsSeasonClaimPending);

        Pass(48);
        Saved.lastUpdateAt += TimeSpan.FromHours(48); // nobody has gained
        Pass(48 + 1);
        _game.Do(() => Season.AddCups(1000));
        Assert.Equal((true, place), (Season.IsSeasonClaimPending, Season.PlayerRank));
        _game.Do(() => Season.ClaimReward());
        using var next = new TestGame(savedGame: _game.Close());
        var saved = next.Data.pvp.leaderboard;
        Assert.Equal((3, 0, false), (saved.seasonCount, saved.cupAmount, next.Service<PvPLeaderboardManager>().IsSeasonClaimPending));
        var rules = PvPRepository.Read().season;
        Assert.Equal(
            TestGame.Sum(isOfTheBest ? rules.firstGroupRewards : rules.secondGroupRewards, CurrencyType.Gem), next.Service<CurrencyManager>().Get(CurrencyType.Gem));
    }

    /// <summary>The league counts them when the player looks, which may be long after the season.</summary>
    [Fact]
    public void AWinCountsInTheSeasonInWhichItHappened()
    {
        var cups = _game.Service<PvPLeagueManager>().CurrentLeagueData.cupAtWin;
        _game.Do(() => _game.Service<PvPManager>().FinishMatch(isWin: true));
        Assert.Equal(cups, Season.CupAmount);
        Pass(49);
        _game.Do(() =>
        {
            Season.LeaveFinishedSeason();
            Assert.Equal(cups, _game.Service<PvPLeagueManager>().TakeEarnedCups().CupAmount);
        });
        Assert.Equal((2, 0), (Season.SeasonCount, Season.CupAmount));
    }

    [Fact]
    public void WinsAfterTheEndOfASeasonCountInTheNext()
    {
        _game.Do(() => Season.AddCups(30));
        Pass(49);
        _game.Do(() => Season.AddCups(60));
        Assert.Equal((2, 60, false), (Season.SeasonCount, Season.CupAmount, Season.IsSeasonFinished));
    }

    private void Pass(double hours) => _game.Loop.Clock.Offset += TimeSpan.FromHours(hours);

    private void SetCups(params int[] cups) => Saved.playerProfiles =
        [.. cups.Select(amount => new PvPLeaderboardPlayerProfile { cupAmount = amount })];
}
