using Sproutmere.Engine;
using Sproutmere.Pinball;
using Sproutmere.Workbench;
using TobHelper;

namespace Sproutmere.Tests;

public sealed class PinballRoundTests
{
    private const int Balls = 86;
    private const int Score = 500; // the round reaches a milestone at 608, which pays tools

    [Fact]
    public void WhoClosesTheGameInTheMiddleOfARoundLosesNothingAndGetsNothingTwice()
    {
        var whole = PlayUntil(frame: int.MaxValue, out var frames, out _);
        Assert.NotEqual(Score, whole.Score);
        for (var frame = 20; frame < frames; frame += 97)
        {
            var broken = PlayUntil(frame, out _, out var expected);
            Assert.True((expected ?? whole) == broken, $"Closed in frame {frame} of {frames}\nexpected {expected ?? whole}\nfound    {broken}");
        }
    }

    /// <summary>Plays a round, perhaps closes the game meanwhile, and goes back to the barn.</summary>
    /// <param name="expected">What the balls that have fallen are worth; null when none is left on the board.</param>
    private static Wealth PlayUntil(int frame, out int frames, out Wealth expected)
    {
        using var game = new TestGame();
        game.WinFirstLevel(); // a new player would be led on from the menu to his first battle
        PinballShowcase.Open(game, pinball => (pinball.currentBall, pinball.score, pinball.paidScore) = (Balls, Score, Score));
        var won = new List<(PinballRewardType Type, int Amount)>();
        game.Signals.Subscribe<HarvestRewardCollectedSignal>(signal => won.Add((signal.RewardType, signal.Amount)));
        var (launcher, pinball) = (game.Service<LauncherStateManager>(), game.Data.pinball);
        game.Loop.Input.Press(Key.Space);
        for (frames = 0; frames < frame && (frames < 10 || launcher.IsBusy); frames++)
        {
            if (launcher.State != LauncherStateType.Ready)
            {
                game.Loop.Input.Release(Key.Space);
                game.Loop.Input.Press(Key.Escape); // takes the rewards
            }

            game.RunFrames(1);
            game.Loop.Input.Release(Key.Escape);
        }

        won.AddRange(game.Data.rewards.pending.Select(kept => RewardData.FromText(kept.reward).pinball).Select(kept => (kept.type, kept.amount)));
        expected = pinball.round.ballsInPlay == 0 ? null : new(
            pinball.currentBall + pinball.round.ballsInPlay + Sum(PinballRewardType.Ball), Score + Sum(PinballRewardType.Wheat),
            64 + Sum(PinballRewardType.Egg), 30 + Sum(PinballRewardType.Sickle));

        using var next = new TestGame(savedGame: game.Close());
        next.OpenMenu();
        next.Open(PinballScene.Entry.Template());
        next.RunSeconds(1);
        PinballShowcase.FinishRound(next);
        Assert.Empty(next.Data.rewards.pending);
        pinball = next.Data.pinball;
        return new(pinball.currentBall, pinball.score, pinball.collectedEggs, pinball.collectedSickles);

        int Sum(PinballRewardType type) => won.Where(reward => reward.Type == type).Sum(reward => reward.Amount);
    }

    private sealed record Wealth(int Balls, int Score, int Eggs, int Sickles);
}
