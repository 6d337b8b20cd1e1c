using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Tests;

public sealed class DailyRewardsTests
{
    private static readonly DateTime Evening = new(2026, 3, 1, 20, 0, 0, DateTimeKind.Utc);

    [Theory]
    [InlineData(1, 23.98, false, 2)]
    [InlineData(1, 24, true, 2)]
    [InlineData(1, 24 * 5, true, 2)] // who stays away goes on where he was
    [InlineData(7, 23, false, 8)]
    [InlineData(7, 24, true, 1)] // a new calendar
    public void ThereIsARewardADay(int day, double hours, bool isReady, int next)
    {
        using var game = Start(day);
        var manager = game.Service<DailyRewardsManager>();
        Assert.True(manager.IsRewardReady);
        game.Do(() => manager.Claim(isDoubled: false));
        Assert.False(manager.IsRewardReady);

        game.Loop.Clock.Offset += TimeSpan.FromHours(hours);
        game.RunFrames(1);
        Assert.Equal((isReady, next), (manager.IsRewardReady, manager.CurrentDay));
    }

    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 2)]
    public void ARewardComesOnceEvenIfTheGameIsClosedBeforeItIsSeen(bool isDoubled, int times)
    {
        using var game = Start(day: 3);
        game.Do(() =>
        {
            game.Service<DailyRewardsManager>().Claim(isDoubled);
            game.Service<DailyRewardsManager>().Claim(isDoubled);
        });
        game.RunFrames(2);
        using var next = new TestGame(_ => GameLoop.Current.Clock.SetUtc(Evening), game.Close());
        next.Open(new SceneTemplate("Another", () => []));
        Assert.Equal(times * DailyRewardsSettings.Read().Rewards[2].GetAmount(), next.Service<CurrencyManager>().Get(CurrencyType.Gem));
        Assert.Equal(4, next.Service<DailyRewardsManager>().CurrentDay);
    }

    [Fact]
    public void ThePopupKnowsWhetherTheRewardIsReady()
    {
        using var game = Start();
        game.Open<DailyRewardsPopupView>();
        game.Click(LocalizationKey.claim);
        game.Click(LocalizationKey.claim); // a double click is no mistake
        Assert.Null(game.FindWords(LocalizationKey.rewards_not_ready));
        game.RunSeconds(1);
        game.Click(LocalizationKey.tap_to_continue);
        game.RunSeconds(3);

        game.Click(LocalizationKey.claim);
        Assert.NotNull(game.FindWords(LocalizationKey.rewards_not_ready));
        Assert.Equal(2, game.Data.dailyRewards.currentDay);

        game.Loop.Clock.Offset += TimeSpan.FromDays(1);
        game.RunFrames(2);
        game.Click(LocalizationKey.claim);
        Assert.Equal(3, game.Data.dailyRewards.currentDay);
    }

    private static TestGame Start(int day = 1) => new(data =>
    {
        GameLoop.Current.Clock.SetUtc(Evening);
        data.dailyRewards.currentDay = day;
    });
}
