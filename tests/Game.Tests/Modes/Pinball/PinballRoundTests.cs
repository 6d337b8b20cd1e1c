using System.Numerics;
using Sproutmere.Engine;
using Sproutmere.Pinball;
using Sproutmere.Workbench;
using TobHelper;

namespace Sproutmere.Tests;

public sealed class PinballRoundTests
{
    [Fact]
    public void ARoundBringsTheSameWheneverTheGameIsClosed()
    {
        var whole = PlayUntil(frame: int.MaxValue, out var frames);
        Assert.Contains("Tool", whole); // a full target, a milestone or the gift has paid some
        for (var frame = 0; frame < frames; frame += 71)
            Assert.Equal($"{whole} (closed at {frame} of {frames})", $"{PlayUntil(frame, out _)} (closed at {frame} of {frames})");
    }

    [Fact]
    public void AVolleyGoesOnWhereItWas()
    {
        using var game = new TestGame();
        game.WinFirstLevel();
        PinballShowcase.Open(game);
        for (var i = 0; i < 3; i++)
            game.Do(() => game.Signals.Fire<FireIntentSignal>());
        game.RunSeconds(1.5f);
        var places = Places(game);

        using var next = new TestGame(savedGame: game.Close());
        next.Open(PinballScene.Entry.Template());
        next.RunFrames(1);
        Assert.All(places.Zip(Places(next)), pair => Assert.InRange(Vector2.Distance(pair.First, pair.Second), 0, 0.5f)); // a step further
        Assert.Equal((83, LauncherStateType.Ready), (next.Service<BallManager>().CurrentBallCount, next.Service<LauncherStateManager>().State));
        PinballShowcase.LaunchVolley(next);
        Assert.Equal(76, next.Service<BallManager>().CurrentBallCount);

        static Vector2[] Places(TestGame game) => [.. game.Service<PinballBoard>().Rolling.Select(ball => ball.Transform.Point)];
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void APackFromAFullTargetOpensAfterTheLastBallOrAtTheNextStart(bool isClosed)
    {
        using var game = new TestGame();
        game.WinFirstLevel();
        PinballShowcase.Open(game);
        PinballShowcase.LaunchVolley(game);
        var pack = RewardData.FromText("T3_Pack_Epic_Set=1");
        game.Do(() => game.Signals.Fire(new TokenFilledSignal(
            Screen.Centre, CurrencyType.SeedToken, pack, game.Service<RewardManager>().Promise(pack, ResourceInfo.Undefined))));
        while (game.Service<BallManager>().HasActiveBalls)
            game.RunFrames(1);
        Assert.False(game.Service<ChestManager>().HasReward());

        using var next = isClosed ? new TestGame(savedGame: game.Close()) : null;
        next?.OpenMenu();
        game.RunSeconds(isClosed ? 0 : 5);
        Assert.True((next ?? game).Find<ChestPopup>().Shown);
        Assert.DoesNotContain((next ?? game).Data.rewards.pending, promise => promise.reward == pack.ToText());
    }

    /// <summary>Launches a volley, perhaps closes the game later, and sees the round to its end.</summary>
    private static string PlayUntil(int frame, out int frames)
    {
        using var game = new TestGame();
        game.WinFirstLevel(); // a new player would be led on from the menu to his first battle
        PinballShowcase.Open(game, pinball =>
        {
            (pinball.score, pinball.paidScore, pinball.collectedSickles) = (500, 500, 99);
            pinball.tokenFills = new() { ["Token_SeedToken"] = 8, ["Token_Tool"] = 8 };
        });
        PinballShowcase.LaunchVolley(game);
        frames = PinballShowcase.FinishRound(game, frame);

        using var next = new TestGame(savedGame: game.Close());
        next.OpenMenu();
        next.Open(PinballScene.Entry.Template());
        next.RunSeconds(1);
        PinballShowcase.FinishRound(next);
        Assert.Empty(next.Data.rewards.pending);
        var pinball = next.Data.pinball;
        return $"{pinball.currentBall} balls, {pinball.score} wheat, {pinball.collectedEggs} eggs, {pinball.collectedSickles} sickles, "
            + string.Join(", ", Enum.GetValues<CurrencyType>().Select(type => $"{next.Service<CurrencyManager>().Get(type)} {type}").Where(text => text[0] != '0'));
    }
}
