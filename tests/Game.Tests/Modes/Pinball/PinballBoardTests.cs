using System.Numerics;
using Sproutmere.Engine;
using Sproutmere.Pinball;
using Sproutmere.Workbench;

namespace Sproutmere.Tests;

public sealed class PinballBoardTests
{
    [Fact]
    public void ASeedAndTheSamePressesGiveTheSameRoundAtEveryFrameRate()
    {
        var games = new[] { 30, 60, 144 }.Select(rate => Play(rate, rounds: 2)).ToArray();
        Assert.NotEqual(games[0][0], games[0][1]);
        Assert.Equal(games[0], games[1]);
        Assert.Equal(games[0], games[2]);
    }

    [Fact]
    public void ABallThatRestsOnAPinIsFreed()
    {
        using var game = new TestGame();
        PinballShowcase.Open(game);
        var board = game.Service<PinballBoard>();
        game.Do(() => game.Service<BallManager>().TrySpawnBall());
        game.RunFrames(2);
        var ball = board.Rolling[0];
        game.Do(() => ball.Launch(new PinballMap().Pins.First().Point + new Vector2(0, 0.5f), speed: 0));
        game.RunFrames(110);
        Assert.Equal(0, ball.Body.Velocity.Length(), 0.01f);

        for (var i = 0; i < 900 && !board.IsEmpty; i++)
            game.RunFrames(1);
        Assert.True(board.IsEmpty);
        Assert.Equal(1, ball.Nudges);
    }

    [Fact]
    public void AFullBarShowsWhatIsLeftAfterItHasPaid()
    {
        using var game = new TestGame();
        PinballShowcase.Open(game, pinball => (pinball.collectedEggs, pinball.collectedSickles) = (340, 250));
        PinballShowcase.LaunchVolley(game);
        PinballShowcase.FinishRound(game);
        game.RunSeconds(1);

        Assert.Equal($"{game.Data.pinball.collectedEggs}/100", CountOf<ChickenRewardController>());
        Assert.Equal($"{game.Data.pinball.collectedSickles}/100", CountOf<FertilizerRewardController>());

        string CountOf<T>() where T : RoundBar => game.Find<T>().Object.FindAll<Label>().Select(label => label.Text).First(text => text.Contains('/'));
    }

    [Fact]
    public void WhoHoldsTheButtonAtItsUpperEdgeLaunchesAWholeVolley()
    {
        using var game = new TestGame();
        PinballShowcase.Open(game);
        var button = game.Find<PushButtonUI>().Button.Object.ScreenBox;
        game.Loop.Input.MovePointer(new(button.Centre.X, button.Top - 5));
        game.Loop.Input.Press();
        game.RunSeconds(5);
        Assert.NotEqual(LauncherStateType.Ready, game.Service<LauncherStateManager>().State);
    }

    [Theory]
    [InlineData(30)]
    [InlineData(60)]
    [InlineData(144)]
    public void ATapOfTheSpaceBarIsOneBall(int rate)
    {
        using var game = new TestGame();
        PinballShowcase.Open(game);
        for (var taps = 1; taps <= 5; taps++)
        {
            game.Loop.Input.Press(Key.Space);
            for (var i = 0; i < 0.1f * rate; i++)
                game.Loop.Step(1.0 / rate);
            game.Loop.Input.Release(Key.Space);
            game.RunSeconds(0.2f);
            Assert.Equal(86 - taps, game.Data.pinball.currentBall);
        }
    }

    private static string[] Play(int rate, int rounds)
    {
        using var game = new TestGame();
        PinballShowcase.Open(game);
        var (board, launcher, stories) = (game.Service<PinballBoard>(), game.Service<LauncherStateManager>(), new List<string>());
        board.Fell += (ball, hole) => stories[^1] += $"{hole} at {ball.Transform.Point.X:R}, ";
        game.Loop.Input.MovePointer(game.Find<PushButtonUI>().Button.Object.ScreenPoint);
        for (var round = 0; round < rounds; round++)
        {
            stories.Add("");
            game.Loop.Input.Press();
            while (launcher.State == LauncherStateType.Ready)
                game.Loop.Step(1.0 / rate);
            game.Loop.Input.Release();
            while (!board.IsEmpty)
                game.Loop.Step(1.0 / rate);
            PinballShowcase.FinishRound(game);
        }

        return [.. stories, Json.Write(game.Data.pinball)];
    }
}
