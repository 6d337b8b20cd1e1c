using Sproutmere.Engine;
using TobHelper;
using static TobHelper.LocalizationKey;

namespace Sproutmere.Tests;

public sealed class EnergyTests
{
    private static readonly DateTime Noon = new(2025, 3, 7, 12, 0, 0, DateTimeKind.Utc);

    [Theory]
    [InlineData(25, 23, 27, 420)]
    [InlineData(28, 55, 30, null)] // a full store stops
    [InlineData(35, 60, 35, null)] // refills went beyond it
    [InlineData(25, -60, 25, 4200)] // the clock was set back
    [InlineData(25, -5_000_000, 25, 600)] // it had been years ahead
    public void EnergyGrowsBackWhileTheGameIsClosed(int held, int minutes, int now, int? secondsToNext)
    {
        using var game = Start(held, Noon.AddMinutes(-minutes));
        var energy = game.Service<MainEnergyManager>();

        Assert.Equal(now, energy.GetCurrentEnergy());
        Assert.Equal(secondsToNext != null, energy.IsTimerActive());
        if (secondsToNext != null)
            Assert.Equal(secondsToNext.Value, energy.GetRemainingTimeInterval(), tolerance: 1);
    }

    [Fact]
    public void PlayingCostsEnergyAndARefundNeverOverfills()
    {
        using var game = Start(30);
        using var _ = game.Loop.Enter();
        var energy = game.Service<MainEnergyManager>();

        Assert.True(energy.ConsumeEnergy(GameMode.Default));
        Assert.Equal(25, energy.GetCurrentEnergy());
        Assert.Equal(600, energy.GetRemainingTimeInterval(), tolerance: 1);

        Assert.False(energy.ConsumeEnergy(26, GameMode.Default));
        Assert.True(energy.TryAddEnergy(10, ResourceInfo.Undefined));
        Assert.Equal(30, energy.GetCurrentEnergy());
        Assert.False(energy.TryAddEnergy(5, ResourceInfo.Undefined));
    }

    [Fact]
    public void AGiftFillsTheStoreItIsFor()
    {
        using var game = Start(30);
        game.Do(() => game.Service<RewardManager>().Claim(RewardData.FromText("Energy.GameMode=7"), ResourceInfo.Undefined));

        Assert.Equal(30, game.Service<MainEnergyManager>().GetCurrentEnergy());
        Assert.Equal(37, game.Service<GameModesEnergyManager>().GetCurrentEnergy());
    }

    [Fact]
    public void RefillsGetDearerUntilTheDayIsOver()
    {
        using var game = Start(3, gems: 1000);
        var popup = game.Open<MainEnergyPopup>();
        int[] prices = [20, 40, 60, 80, 100, 100, 100, 100, 100, 100];
        foreach (var price in prices)
            Assert.Equal(price, BuyRefill());

        Assert.Equal(0, BuyRefill());
        Assert.Equal(203, game.Service<MainEnergyManager>().GetCurrentEnergy());

        game.Loop.Clock.Offset += TimeSpan.FromDays(1); // the popup still stands there
        game.RunFrames(1);
        Assert.Equal(20, BuyRefill());

        float BuyRefill()
        {
            if (!popup.Shown)
                game.Open<MainEnergyPopup>();
            var before = game.Service<CurrencyManager>().Get(CurrencyType.Gem);
            game.Click(buy);
            game.RunSeconds(0.5f);
            return before - game.Service<CurrencyManager>().Get(CurrencyType.Gem);
        }
    }

    [Fact]
    public void WhoIsOutOfEnergyRefillsItAndPlays()
    {
        using var game = Start(3, gems: 100);
        game.WinFirstLevel();
        game.Open(MainMenuScene.Template());
        game.RunSeconds(0.5f);
        game.Click(play);
        game.RunSeconds(0.5f);
        game.Click(buy);
        game.RunSeconds(4); // it flies to the counter, which counts along

        var counter = game.Loop.Scene.Find<MainMenuPanel>().Object.FindAll<EnergyLabel>().Single(label => label.IsActive);
        Assert.Equal("23/30", counter.ValueText.Text);

        game.Click(play);
        Assert.Equal("18/30", counter.ValueText.Text);
    }

    [Fact]
    public void WithoutGemsNothingIsRefilled()
    {
        using var game = Start(3, gems: 19);
        game.Open<MainEnergyPopup>();
        game.Click(buy);

        Assert.Equal(3, game.Service<MainEnergyManager>().GetCurrentEnergy());
        Assert.Equal(20, game.Service<MainEnergyManager>().GetGemCost());
    }

    private static TestGame Start(int energy, DateTime startedAt = default, int gems = 0) => new(data =>
    {
        GameLoop.Current.Clock.SetUtc(Noon);
        data.energyStorage.mainEnergy = new() { currentEnergy = energy, startedAt = startedAt };
        data.currency.currencies = [new(CurrencyType.Gem, gems)];
    });
}
