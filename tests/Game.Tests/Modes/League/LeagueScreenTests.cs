using Sproutmere.Engine;
using Sproutmere.Workbench;
using TobHelper;
using static TobHelper.LocalizationKey;

namespace Sproutmere.Tests;

/// <summary>What the player sees and does around a match.</summary>
public sealed class LeagueScreenTests
{
    /// <summary>Whenever the game is closed, the cups count once, and so do the rewards.</summary>
    [Theory]
    [InlineData(1)] // the cups have not left yet
    [InlineData(2.5f)]
    [InlineData(4)]
    [InlineData(8)] // the rewards are shown
    [InlineData(20)] // all is over
    public void AWinLeadsIntoTheNextLeagueOnceWheneverTheGameIsClosed(float seconds)
    {
        var bronze = PvPRepository.Read().leagues[0];
        using var game = OpenLeague(data => data.league = new() { cupAmount = bronze.promotionThreshold - 20, lastClaimedIndex = 1, earnedCup = 30 });
        PressOn(game, seconds);
        using var next = OpenLeague(saved: game.Close());
        PressOn(next, 20);

        var league = next.Data.pvp.league;
        Assert.Equal((PvPLeagueType.Silver, 10, 0), (league.current, league.cupAmount, league.earnedCup));
        Assert.Equal(bronze.rewards[^1].reward.GetAmount(), next.Service<CurrencyManager>().Get(CurrencyType.Gem));
        Assert.NotNull(next.FindWords(silver_league));
    }

    /// <summary>It is still to be seen while the bar runs.</summary>
    [Theory]
    [InlineData(130, 1, 30)] // paid with the promotion
    [InlineData(35, -1, -10)] // lost with a defeat
    public void AStepThatIsGoneCannotBeClaimedAnyMore(int cups, int lastClaimed, int earned)
    {
        using var game = OpenLeague(data => data.league = new() { cupAmount = cups, lastClaimedIndex = lastClaimed, earnedCup = earned });
        var step = game.Find<PvPCupBar>().Object.FindAll<RewardCell>().First().ScreenPoint;
        while (game.Data.pvp.league.earnedCup != 0)
            game.RunFrames(1);
        game.Loop.Input.MovePointer(step);
        game.Loop.Input.Press();
        game.RunFrames(2);
        game.Loop.Input.Release();
        game.RunSeconds(0.3f);
        Assert.Null(game.FindWords(tap_to_continue));
    }

    [Fact]
    public void FromTheMenuThroughAWonMatchAndBack()
    {
        using var game = OpenLeague();
        game.Reach(16); // for heroes
        var tokens = game.Service<CurrencyManager>().Get(CurrencyType.SeedToken);
        game.RunSeconds(2);
        var league = game.Service<PvPLeagueRepository>().Leagues[0];
        var won = game.Ask(() => game.Service<RewardManager>().Grow(RewardData.Of(CurrencyType.SeedToken, league.seedTokenAtWin))).GetAmount();
        Assert.True(won > league.seedTokenAtWin); // which is for a beginner
        Assert.Contains(game.Find<PvPMatchTerms>().Object.FindAll<Label>(), label => label.Text == $"{won}");
        game.Click(battle);
        for (var hasPlayed = false; !hasPlayed || game.Data.pvp.league.cupAmount == 0;)
        {
            game.RunSeconds(0.5f);
            Assert.True(game.Loop.Time.UnscaledSeconds < 400, $"Still in {game.Loop.Scene.Name}");
            if (game.Loop.Scene.Name == SceneLoader.Loading)
                game.Open(SceneList.Template(TargetOf(game)));
            else if (game.Loop.Scene.Find<PvPMatchController>() is { } match)
            {
                hasPlayed = true;
                if (match.Phase == PvPMatchPhase.Fight)
                    game.Do(() => match.Opponent.Bases[0].HealthTarget.ForceDamage(float.MaxValue));
                game.TryClick(continue_);
            }
        }

        game.RunSeconds(2);
        Assert.Equal((league.cupAtWin, 0, 0), (game.Data.pvp.league.cupAmount, game.Data.pvp.league.earnedCup, game.Data.pvp.dailyWinReward.currentIndex));
        Assert.Equal(tokens + won, game.Service<CurrencyManager>().Get(CurrencyType.SeedToken));
        game.Click(battle); // and on to the next
        Assert.True(game.Data.pvp.isMatchInProgress);
    }

    [Fact]
    public void AMatchCostsEnergyAndIsLookedForWithoutAWayBack()
    {
        using var game = OpenLeague();
        game.Reach(16); // for heroes
        game.RunSeconds(2); // the page comes in
        var energy = game.Service<GameModesEnergyManager>();
        var before = energy.GetCurrentEnergy();
        game.Click(battle);
        game.RunSeconds(1);
        game.Do(() => game.Loop.Back.GoBack());
        game.RunSeconds(1);
        Assert.Equal((game.Service<PvPManager>().Settings.EnergyCost, true), (before - energy.GetCurrentEnergy(), game.Data.pvp.isMatchInProgress));
        Assert.True(game.Find<PvPMatchmakingPopup>().Shown);

        game.RunSeconds(10);
        Assert.Equal(GameMode.PvP, GameModeOf(game));
    }

    [Theory]
    [InlineData(50, 10)]
    [InlineData(4, 4)] // nobody falls out of the lowest league
    public void TheMenuTellsOfAMatchInWhichTheGameWasClosed(int cups, int lost)
    {
        using var game = new TestGame(data => data.pvp.league.cupAmount = cups);
        game.WinFirstLevel();
        game.Do(game.Service<PvPManager>().StartMatchmaking);

        using var next = new TestGame(savedGame: game.Close());
        next.OpenMenu();
        next.RunSeconds(2);
        Assert.EndsWith($": {lost}", next.Loop.Persistent.Find<Toast>().Object.Find<Label>().Text, StringComparison.Ordinal);
        next.RunSeconds(10);
        Assert.Null(next.Loop.Persistent.Find<Toast>());

        next.Do(() => next.Find<TabsNavigator>().ShowTabContent(TabContentType.GameModes));
        Assert.Contains(next.Find<PvPModeCardView>().Object.FindAll<Label>(), label => label.Text == $"{cups - lost}/150");
    }

    [Fact]
    public void WithoutEnergyNothingBegins()
    {
        using var game = OpenLeague();
        game.RunSeconds(2);
        var energy = game.Service<GameModesEnergyManager>();
        game.Do(() => energy.ConsumeEnergy(energy.GetCurrentEnergy(), GameMode.PvP));
        game.Click(battle);
        game.RunSeconds(1);
        Assert.Equal((false, true), (game.Data.pvp.isMatchInProgress, game.Find<GameModesEnergyPopup>().Shown));
    }

    [Fact]
    public void ANameIsKeptWithoutItsMarginsAndNeverBlank()
    {
        using var game = OpenLeague();
        game.Click(game.Find<PlayerMenuHud>().Object);
        game.RunSeconds(0.5f);
        var popup = game.Find<PvPEditProfilePopup>();
        Type("Pi"); // in place of the name that everybody has at first
        Assert.Equal("Pi", game.Data.pvp.name);
        Type(new string('\b', 20) + "  Pip <b>  ");
        Assert.Equal("Pip <b>", game.Data.pvp.name);
        Type(new string('\b', 20) + "  ");
        Assert.Equal("Pip <b>", game.Data.pvp.name);
        Assert.Contains(game.Find<PlayerMenuHud>().Object.FindAll<Label>(), label => label.Text == TextTags.Escape("Pip <b>"));

        void Type(string name)
        {
            var input = popup.Object.Find<TextInput>();
            foreach (var letter in name)
            {
                game.Click(input.Object); // also in the middle of it
                game.Loop.Input.Type($"{letter}");
                game.RunFrames(2);
            }

            game.Do(input.StopTyping);
        }
    }

    [Fact]
    public void TheRewardOfASeasonIsTakenOnceAndTheNextBegins()
    {
        using var game = OpenLeague();
        game.Data.pvp.leaderboard.cupAmount = 5000;
        game.Loop.Clock.Offset += TimeSpan.FromHours(50);
        var time = game.Open<PvPLeaderboardPopup>().Object.Find<RemainingTimeLabel>();
        Assert.False(time.IsActive);
        game.Click(claim);
        game.TryClick(claim);
        PressOn(game, 12, closes: false);
        Assert.True(time.IsActive);
        var reward = TestGame.Sum(PvPRepository.Read().season.firstGroupRewards, CurrencyType.Gem);
        Assert.Equal((2, reward), (game.Data.pvp.leaderboard.seasonCount, (int)game.Service<CurrencyManager>().Get(CurrencyType.Gem)));
        Assert.Null(game.FindWords(claim));
    }

    private static Scenes TargetOf(TestGame game)
    {
        using var _ = game.Loop.Enter();
        return SceneLoader.SceneToLoad;
    }

    private static GameMode GameModeOf(TestGame game)
    {
        using var _ = game.Loop.Enter();
        return GameManager.Mode;
    }

    private static TestGame OpenLeague(Action<PvPStorage> prepare = null, string saved = null)
    {
        var game = new TestGame(data => prepare?.Invoke(data.pvp), saved);
        game.Do(() =>
        {
            (game.Data.chapters.endlessLevelIndex, game.Data.chapters.endlessChapterIndex) = (15, 5);
            game.Service<PvPLeaderboardManager>().Activate();
            var features = game.Service<FeatureUnlockManager>();
            features.CollectPendingPopups().ForEach(features.ClearPendingPopup);
            GameManager.Mode = GameMode.PvP; // as after a match
        });
        game.Open(SceneList.Template(Scenes.MainMenu));
        game.RunSeconds(0.5f);
        return game;
    }

    private static void PressOn(TestGame game, float seconds, bool closes = true)
    {
        for (var end = game.Loop.Time.UnscaledSeconds + seconds; game.Loop.Time.UnscaledSeconds < end;)
        {
            game.RunSeconds(0.5f);
            game.Do(() =>
            {
                if (PopupManager.Instance.Front is not (null or PvPContentView or PvPLeaderboardPopup))
                    game.Loop.Back.GoBack();
            });
        }
    }
}
