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
        Assert.Equal(cups, Sum());
        Assert.True(Season.IsSeasonFinished);

        int Sum()
        {
            using var _ = _game.Loop.Enter();
            return Season.PlayerProfiles.Sum(profile => profile.cupAmount);
        }
    }

    /// <summary>Else the first win would be enough for the first place, as long as nobody looks at the ranking.</summary>
    [Fact]
    public void OpponentsGainAlsoWhenThePlayerOnlyComesToTheMenu()
    {
        Pass(47);
        _game.Do(() => _game.Service<GameManager>().ChangeState(GameState.StandBy));
        Pass(2);
        Assert.True(Season.IsSeasonFinished);
        Assert.InRange(Season.PlayerProfiles.Max(profile => profile.cupAmount), 60, 30 * 24);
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
    [InlineData(3, 50)]
    [InlineData(10, 20)]
    public void TheBestAreRewardedAtTheEnd(int place, int gems)
    {
        SetCups([.. Enumerable.Range(1, 75).Select(cups => cups * 10)]);
        _game.Do(() => Season.AddCups((76 - place) * 10 + 5));
        Assert.False(Season.IsSeasonClaimPending);

        Pass(48 * 2 + 1);
        _game.Do(() => Season.AddCups(1000));
        Assert.Equal((true, place), (Season.IsSeasonClaimPending, Season.PlayerRank));
        _game.Do(() => Season.ClaimReward());
        using var next = new TestGame(savedGame: _game.Close());
        var saved = next.Data.pvp.leaderboard;
        Assert.Equal((3, 0, false), (saved.seasonCount, saved.cupAmount, next.Service<PvPLeaderboardManager>().IsSeasonClaimPending));
        Assert.Equal(gems, next.Service<CurrencyManager>().Get(CurrencyType.Gem));
    }

    [Fact]
    public void AClockThatWasFarAheadBuriesNoSeason()
    {
        Pass(24 * 365);
        _game.Do(Season.NextSeason);
        Pass(-24 * 365);
        Assert.Equal(75, Season.PlayerProfiles.Count);
        Assert.InRange(Season.RemainingTime.TotalHours, 47.9, 48);
    }

    private void Pass(double hours) => _game.Loop.Clock.Offset += TimeSpan.FromHours(hours);

    private void SetCups(params int[] cups) => Saved.playerProfiles =
        [.. cups.Select(amount => new PvPLeaderboardPlayerProfile { cupAmount = amount })];
}
