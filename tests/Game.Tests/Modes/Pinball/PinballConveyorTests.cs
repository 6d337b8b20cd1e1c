using Sproutmere.Engine;
using Sproutmere.Pinball;
using Sproutmere.Workbench;
using TobHelper;

namespace Sproutmere.Tests;

public sealed class PinballConveyorTests
{
    [Fact]
    public void ARunPaysWhatItsCratesHaveReachedAndComesBackTheNextDay()
    {
        using var game = new TestGame();
        game.Open(PinballScene.Conveyor.Template());
        var (conveyor, board) = (game.Service<PinballConveyorManager>(), game.Service<ConveyorBoard>());
        Assert.Equal(5, conveyor.Balls);
        Assert.Equal(9, Drop(game)); // two gates of x2 make nine of one
        while (conveyor.Balls > 0)
            Drop(game);

        var reached = Enumerable.Range(0, conveyor.Wave.rewards.Count).Where(reward => conveyor.GetMissing(reward) == 0).ToArray();
        Assert.NotEmpty(reached);
        while (board.State == LauncherStateType.AnimatingGray)
        {
            game.Loop.Input.Press(Key.Escape);
            game.RunFrames(1);
            game.Loop.Input.Release(Key.Escape);
        }

        if (reached.Contains(0))
            Assert.Equal(40, game.Service<CurrencyManager>().Get(CurrencyType.SeedToken));
        Assert.Equal(reached.Length == 4 ? 1 : 0, game.Data.pinball.pcStorage.waveIndex);

        game.Open(PinballScene.Conveyor.Template());
        Assert.Equal(0, game.Service<PinballConveyorManager>().Balls);
        game.Loop.Clock.Offset += TimeSpan.FromDays(1);
        game.RunSeconds(2); // the player has waited for it
        game.SkipLoading();
        Assert.Equal(5, game.Service<PinballConveyorManager>().Balls);
    }

    [Fact]
    public void WhoLeavesWhileBallsFallHasThemBack()
    {
        using var game = new TestGame();
        game.Open(PinballScene.Conveyor.Template());
        Drop(game);
        var missing = Missing(game);
        game.Loop.Input.Press(Key.Space);
        game.RunSeconds(1.6f); // some have landed
        Assert.Equal(3, game.Service<PinballConveyorManager>().Balls);

        using var next = new TestGame(savedGame: game.Close());
        next.Open(PinballScene.Conveyor.Template());
        Assert.Equal(4, next.Service<PinballConveyorManager>().Balls);
        Assert.Equal(missing, Missing(next));
    }

    private static int[] Missing(TestGame game) => [.. Enumerable.Range(0, 4).Select(game.Service<PinballConveyorManager>().GetMissing)];

    /// <returns>How many balls have landed.</returns>
    private static int Drop(TestGame game)
    {
        var (board, landed) = (game.Service<ConveyorBoard>(), 0);
        board.Landed += _ => landed++;
        game.Loop.Input.Press(Key.Space);
        game.RunFrames(2);
        game.Loop.Input.Release(Key.Space);
        while (board.State is LauncherStateType.CooldownRed or LauncherStateType.WaitingClearGray || landed < 9 && board.State == LauncherStateType.Ready)
            game.RunFrames(1);
        game.RunSeconds(1);
        return landed;
    }
}
