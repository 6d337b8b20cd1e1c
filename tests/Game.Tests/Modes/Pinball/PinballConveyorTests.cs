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
        var tokens = conveyor.Wave.rewards[0].reward.GetAmount();
        var landed = new int[conveyor.Wave.rewards.Count];
        board.Landed += reward => landed[reward]++;
        Assert.Equal(5, conveyor.Balls);
        Assert.Equal(9, Drop(game)); // two gates of x2 make nine of one
        while (conveyor.Balls > 0)
            Drop(game);

        var reached = Enumerable.Range(0, conveyor.Wave.rewards.Count).Where(reward => landed[reward] >= conveyor.Wave.rewards[reward].goal).ToArray();
        Assert.NotEmpty(reached);
        while (board.State == LauncherStateType.AnimatingGray)
        {
            game.Loop.Input.Press(Key.Escape);
            game.RunFrames(1);
            game.Loop.Input.Release(Key.Escape);
        }

        if (reached.Contains(0))
            Assert.Equal(tokens, game.Service<CurrencyManager>().Get(CurrencyType.SeedToken));
        Assert.Equal(reached.Length == 4 ? 1 : 0, game.Data.pinball.pcStorage.waveIndex);

        game.Open(PinballScene.Conveyor.Template());
        Assert.Equal(0, game.Service<PinballConveyorManager>().Balls);
        game.Loop.Clock.Offset += TimeSpan.FromDays(1);
        game.RunSeconds(2); // the player has waited for it
        game.SkipLoading();
        Assert.Equal(5, game.Service<PinballConveyorManager>().Balls);
    }

    [Fact]
    public void BallsFallOnWhereTheyWereWhenTheGameWasClosed()
    {
        var whole = PlayTwoBalls(secondsToClose: 20, out _);
        Assert.Equal(18, whole.Sum());
        foreach (var seconds in (float[])[0.1f, 1, 1.7f, 2.3f])
        {
            Assert.Equal(whole, PlayTwoBalls(seconds, out var balls));
            Assert.Equal(3, balls);
        }
    }

    [Theory]
    [InlineData(3000, null)] // the player has only looked at the belt
    [InlineData(int.MaxValue, null)]
    [InlineData(3000, int.MaxValue)] // a damaged save
    [InlineData(int.MaxValue, 3000)]
    public void WhateverWasSavedABallCanSoonBeDropped(int steps, int? launch)
    {
        using var game = new TestGame();
        game.Data.pinball.pcStorage = new()
        {
            balls = 3, lastRun = game.Loop.Clock.Today, record = new() { steps = steps, launches = launch is { } step ? [new() { step = step }] : [] },
        };
        game.Open(PinballScene.Conveyor.Template());
        game.RunSeconds(6);
        Assert.Equal(9, Drop(game));
    }

    [Theory]
    [InlineData(-1, 1, new[] { -1f, 1, 0, 1 })]
    [InlineData(-1, -1, new[] { 2f, 0, -1, -1 })] // it comes from its place, and stays
    public void AGateSlidesBetweenItsEnds(float from, float to, float[] afterSeconds)
    {
        using var game = new TestGame();
        using var _ = game.Loop.Enter();
        var (middle, unit) = (Screen.Width / PinballMap.Unit / 2, ConveyorMap.DesignUnit);
        var gate = PCMultiplierGate.Create(new(spawnPoint: 1, multiplier: 2, from, to, speed: 1), new(middle + 2 * unit, 8));
        var places = new[] { 0, 2, 3, 10 }.Select(second =>
        {
            gate.MoveTo(60 * second);
            return MathF.Round((gate.Transform.Point.X - middle) / unit, 2);
        });
        Assert.Equal(afterSeconds, places);
    }

    /// <returns>How many of them each reward has got.</returns>
    private static int[] PlayTwoBalls(float secondsToClose, out int balls)
    {
        using var game = new TestGame();
        game.Open(PinballScene.Conveyor.Template());
        Drop(game);
        game.Loop.Input.Press(Key.Space);
        game.RunFrames(2);
        game.Loop.Input.Release(Key.Space);
        game.RunSeconds(secondsToClose);

        using var next = new TestGame(savedGame: game.Close());
        next.Open(PinballScene.Conveyor.Template());
        next.RunSeconds(5);
        balls = next.Service<PinballConveyorManager>().Balls;
        return [.. next.Data.pinball.pcStorage.landed];
    }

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
