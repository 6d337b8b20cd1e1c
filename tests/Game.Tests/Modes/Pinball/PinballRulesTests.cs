using Sproutmere.Engine;
using Sproutmere.Pinball;
using Sproutmere.Workbench;
using TobHelper;

namespace Sproutmere.Tests;

public sealed class PinballRulesTests
{
    [Theory]
    [InlineData(250, 5, 50, 50)]
    [InlineData(1234, 12, 102, 112)] // the last takes what is left over
    [InlineData(10000, 30, 333, 343)]
    public void WheatIsBankedInPortions(int score, int count, int each, int last)
    {
        var portions = ScoreBanker.SplitScore(score);
        Assert.Equal((count, each, last, score), (portions.Count, portions[0], portions[^1], portions.Sum()));
    }

    [Theory]
    [InlineData(0, 1, 100)]
    [InlineData(99, 1, 100)]
    [InlineData(100, 2, 250)] // who has reached the end is in the next level
    [InlineData(500, 4, 750)]
    [InlineData(1125, 6, 1688)]
    public void LevelsGoOnBehindTheWrittenOnes(int score, int level, int end)
    {
        var settings = new LevelSettings { levels = [new() { maxScore = 100 }, new() { maxScore = 250 }, new() { maxScore = 500 }] };
        Assert.Equal((level, end), (settings.GetLevelForScore(score), settings.GetMaxScoreForLevel(level)));
    }

    [Fact]
    public void TheLastBallsOfAStockCostOneEach()
    {
        using var game = new TestGame();
        PinballShowcase.Open(game, pinball => pinball.currentBall = 21);
        game.Click(game.Find<DoubleXToggleButtonUI>().Button);
        var balls = game.Service<BallManager>();
        Assert.Equal(2, balls.CurrentMultiplier);

        PinballShowcase.LaunchVolley(game);
        Assert.Equal((1, 1), (balls.CurrentBallCount, balls.CurrentMultiplier));
    }

    [Theory]
    [InlineData(60, 5)]
    [InlineData(3, 2)] // what the stock can still pay
    public void ALookAtTheSecondBoardKeepsTheMultiplier(int left, int multiplier)
    {
        using var game = new TestGame();
        PinballShowcase.Open(game, pinball => pinball.currentBall = 60);
        game.Click(game.Find<DoubleXToggleButtonUI>().Button);
        game.Click(game.Find<DoubleXToggleButtonUI>().Button);
        game.Click(game.Find<ConveyorButton>().Object.Find<BaseButton>());
        game.SkipLoading();
        game.Data.pinball.currentBall = left;
        game.Do(() => game.Loop.Back.GoBack());
        game.RunFrames(1);
        game.SkipLoading();
        Assert.Equal(multiplier, game.Service<BallManager>().CurrentMultiplier);

        game.Open(PinballScene.Entry.Template()); // another visit
        Assert.Equal(1, game.Service<BallManager>().CurrentMultiplier);
    }

    [Theory]
    [InlineData(int.MaxValue, 0, 500)] // launched in the future
    [InlineData(0, int.MaxValue, 500)] // more have fallen than were launched
    [InlineData(0, 0, int.MaxValue)]
    public void NoDamagedRoundKeepsTheBoardBusy(int launch, int fallen, int steps)
    {
        using var game = new TestGame();
        PinballShowcase.Open(game, pinball => pinball.round.record = new()
        {
            steps = steps, fallen = fallen, launches = [new() { step = launch }, new() { step = launch }],
        });
        Assert.InRange(PinballShowcase.FinishRound(game, mostFrames: 3600), 0, 3599);
    }

    [Fact]
    public void WhoHasNoBallsIsOfferedMore()
    {
        using var game = new TestGame();
        PinballShowcase.Open(game, pinball => pinball.currentBall = 1);
        PinballShowcase.LaunchVolley(game);
        var button = game.Find<PushButtonUI>().Button;
        game.Click(button);
        Assert.Null(game.Loop.Scene.Find<RefreshBallPopup>()); // the last one still rolls

        PinballShowcase.Open(game, pinball => pinball.currentBall = 0);
        game.Click(game.Find<PushButtonUI>().Button);
        Assert.True(game.Loop.Scene.Find<RefreshBallPopup>().Shown);
    }

    [Fact]
    public void EqualRewardsOfARoundAreShownAndPaidTogether()
    {
        using var game = new TestGame();
        PinballShowcase.Open(game);
        var eggs = new RewardData { type = RewardType.Pinball, pinball = new(PinballRewardType.Egg, 2) };
        game.Do(() =>
        {
            foreach (var multiplier in new[] { 1, 1, 5 }) // the factor of a ball is shown with its reward
                game.Service<PinballRewardManager>().Keep(eggs, multiplier, RevealOrder.YellowZone, hole: 2);
        });
        Assert.True(game.Ask(() => game.Service<PinballRewardManager>().TryTakeResult(out var result)
            && result.Gifts.Select(gift => gift.Reward.GetAmount()).SequenceEqual([4, 10])));
    }

    [Theory]
    [InlineData(int.MaxValue)]
    [InlineData(int.MinValue)] // a full stock
    public void AnyNumberOfBallsCanBePlayed(int balls)
    {
        using var game = new TestGame();
        PinballShowcase.Open(game, pinball => pinball.currentBall = balls);
        PinballShowcase.FinishRound(game, mostFrames: 3000);
        PinballShowcase.LaunchVolley(game);
        PinballShowcase.FinishRound(game, mostFrames: 6000);
        Assert.Equal(LauncherStateType.Ready, game.Service<LauncherStateManager>().State);
        Assert.InRange(game.Data.pinball.currentBall, 1, int.MaxValue);
    }

    [Fact]
    public void AGiftThatFillsABarPaysInTheSameRound()
    {
        using var game = new TestGame();
        PinballShowcase.Open(game, pinball =>
        {
            pinball.collectedSickles = 95;
            pinball.round.kept.Add(new() { reward = "Pinball.Feather=1" });
            pinball.round.kept.Add(new() { reward = "Pinball.Sickle=10", multiplier = 1, order = RevealOrder.YellowZone, hole = 2, balls = 1 });
        });
        PinballShowcase.FinishRound(game);
        Assert.Equal((5, PinballSettings.Read().FertilizerReward.GetAmount()), (game.Data.pinball.collectedSickles, game.Service<CurrencyManager>().Get(CurrencyType.Fertilizer)));
    }
}
