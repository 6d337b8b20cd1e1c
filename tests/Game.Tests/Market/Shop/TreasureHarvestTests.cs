using TobHelper;

namespace Sproutmere.Tests;

public sealed class TreasureHarvestTests
{
    [Fact]
    public void TheLastAdBringsTheHarvestAndTheCartIsEmptyAgain()
    {
        using var game = new TestGame();
        var treasure = game.Service<ShopTreasureHarvestSectionManager>();
        game.Loop.Clock.SetUtc(new(2030, 5, 6, 8, 0, 0));
        for (var ad = 1; ad <= treasure.Settings.Goal; ad++)
        {
            Assert.True(treasure.IsReadyToClaim);
            game.Do(() => treasure.Claim());
            Assert.False(treasure.IsReadyToClaim);
            game.Loop.Clock.Offset += TimeSpan.FromMinutes(treasure.Settings.RefreshMinutes);
        }

        Assert.Equal((0, 5 * 2 + 15), (treasure.Progress, game.Service<CurrencyManager>().Get(CurrencyType.Gem)));
    }
}
