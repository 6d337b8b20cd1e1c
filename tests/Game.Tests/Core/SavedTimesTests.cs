using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Tests;

/// <summary>What clocks do that aren't always right.</summary>
public sealed class SavedTimesTests
{
    private static readonly DateTime Noon = new(2030, 5, 6, 12, 0, 0, DateTimeKind.Utc);

    [Theory]
    [InlineData(2, 2)]
    [InlineData(-3, 0)]
    [InlineData(-300 * 24, 0)] // it had been ahead: what was just now is still just now
    public void WhatWasSavedStaysAsLongAgo(double hoursSet, double hoursAgo)
    {
        using var game = new TestGame(_ => GameLoop.Current.Clock.SetUtc(Noon));
        game.Data.artifacts.lastFreePullTime = Noon;

        game.Loop.Clock.Offset += TimeSpan.FromHours(hoursSet);
        game.RunFrames(1);

        Assert.Equal(hoursAgo, (game.Loop.Clock.UtcNow - game.Data.artifacts.lastFreePullTime).TotalHours, 0.01);
        Assert.False(game.Loop.Clock.BeginsDay(ref game.Data.store.lastPocketMoney));
    }
}
