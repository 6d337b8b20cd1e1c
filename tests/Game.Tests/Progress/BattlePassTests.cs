using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Tests;

public sealed class BattlePassTests
{
    [Theory]
    [InlineData(0, 0)]
    [InlineData(99, 0)]
    [InlineData(100, 1)]
    [InlineData(299, 1)]
    [InlineData(300, 2)]
    [InlineData(9999, 2)]
    public void PointsLeadFromStepToStep(int points, int level)
    {
        using var game = new TestGame();
        var pass = new TestPass(game);
        game.Do(() => pass.AddPoints(points));
        Assert.Equal(level, pass.GetCurrentLevel());
    }

    [Fact]
    public void AfterAMonthThePassBeginsAnewAndThePlayerGetsWhatHeLeft()
    {
        using var game = new TestGame();
        game.Open(new SceneTemplate("Any", () => []));
        var pass = new TestPass(game);
        game.Do(() => pass.RefreshCycleRemainingTime());
        game.Do(() => pass.AddPoints(150));

        game.Loop.Clock.Offset += TimeSpan.FromDays(29);
        Assert.Equal(1, pass.RefreshCycleRemainingTime().TotalDays, tolerance: 0.01);
        Assert.Equal(150, pass.GetCurrentXp());

        game.Loop.Clock.Offset += TimeSpan.FromDays(45);
        game.Do(() => Assert.Equal(30, pass.RefreshCycleRemainingTime().TotalDays));
        Assert.Equal(0, pass.GetCurrentXp());
        game.RunSeconds(1);
        game.Click(LocalizationKey.tap_to_continue);
        game.RunSeconds(3);
        Assert.Equal(3, game.Service<CurrencyManager>().Get(CurrencyType.Gem)); // of the first two steps
    }

    [Fact]
    public void AClockThatWasSetBackDoesNotMakeThePassLonger()
    {
        using var game = new TestGame();
        var pass = new TestPass(game);
        game.Do(() => pass.RefreshCycleRemainingTime());
        game.Loop.Clock.Offset -= TimeSpan.FromDays(400);
        game.Do(() => Assert.Equal(30, pass.RefreshCycleRemainingTime().TotalDays));
    }

    private sealed class TestPass(TestGame game) : BattlePassManager(
        new TestPassSettings(), game.Service<RewardManager>(), game.Storage, game.Signals, game.Loop.Clock)
    {
        protected override BattlePassStorage State { get; } = new();
        protected override ResourceFrom ResourceSource => ResourceFrom.BattlePass;
    }

    private sealed record TestPassSettings : BattlePassSettings
    {
        public TestPassSettings() => steps =
        [
            new() { xpRequired = 100, freeRewards = [RewardData.Named("Gem", 1)] },
            new() { xpRequired = 200, freeRewards = [RewardData.Named("Gem", 2)] },
            new() { xpRequired = 300, freeRewards = [RewardData.Named("Gem", 4)] },
        ];
    }
}
