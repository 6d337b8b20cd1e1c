using TobHelper;

namespace Sproutmere.Tests;

public sealed class StoreTests
{
    [Fact]
    public void APurchaseIsPaidAndGrantedTogether()
    {
        using var game = new TestGame();
        Buy(game, InAppPurchaseProductType.NoAdsPack2);
        game.ClickPrice(InAppPurchaseProductType.NoAdsPack2);
        game.RunSeconds(0.5f); // the rewards are still to be seen

        using var next = new TestGame(savedGame: game.SavedGame);

        Assert.Equal(10 - next.Service<PurchaseService>().GetPrice(InAppPurchaseProductType.NoAdsPack2), next.Service<Wallet>().Money);
        Assert.True(next.Service<Advertisement>().HasNoAds());
        var rewards = NoAdsSettings.Read().GetOffer(InAppPurchaseProductType.NoAdsPack2).rewards;
        Assert.All([CurrencyType.Gem, CurrencyType.SkipIts], type => Assert.Equal(TestGame.Sum(rewards, type), next.Service<CurrencyManager>().Get(type)));
    }

    [Fact]
    public void WhoPaysGetsTheGoodsEvenIfTheSellerFails()
    {
        using var game = new TestGame();
        game.Do(() => game.Service<PurchaseService>().Buy(InAppPurchaseProductType.NoAdsPack2, "test", _ => throw new InvalidOperationException()));
        game.RunSeconds(0.5f);
        Assert.Throws<InvalidOperationException>(() =>
        {
            game.ClickPrice(InAppPurchaseProductType.NoAdsPack2);
            game.RunSeconds(0.5f);
        });

        using var next = new TestGame(savedGame: game.Close());
        Assert.True(next.Service<Advertisement>().HasNoAds());
    }

    [Fact]
    public void WhoCancelsPaysNothing()
    {
        using var game = new TestGame();
        var results = Buy(game, InAppPurchaseProductType.GemPackage2);

        game.Click(LocalizationKey.cancel);
        game.RunSeconds(1);

        Assert.Equal([Result.Cancelled()], results);
        Assert.Equal(10, game.Service<Wallet>().Money);
        Assert.NotNull(game.Loop.Persistent.Find<Toast>());
    }

    [Fact]
    public void ADoubleClickOnAPriceOnlyAsks()
    {
        using var game = new TestGame();
        game.Do(() => game.Service<PurchaseService>().Buy(InAppPurchaseProductType.NoAdsPack2, "test", _ => { }));
        game.RunSeconds(0.1f);
        game.ClickPrice(InAppPurchaseProductType.NoAdsPack2);
        game.RunSeconds(1);

        Assert.True(game.Loop.Persistent.Find<StoreConfirmCard>().Shown);
        Assert.Equal(10, game.Service<Wallet>().Money);
    }

    [Fact]
    public void WhatIsTooDearCantBeBought()
    {
        using var game = new TestGame();
        var results = Buy(game, InAppPurchaseProductType.GemPackage6);

        game.ClickPrice(InAppPurchaseProductType.GemPackage6);
        game.RunSeconds(1);

        Assert.Empty(results);
        Assert.True(game.Loop.Persistent.Find<StoreConfirmCard>().Shown);
        Assert.Equal(10, game.Service<Wallet>().Money);
    }

    [Theory]
    [InlineData(0, 10)]
    [InlineData(3, 16)]
    [InlineData(300, 70)] // whoever stays away gets 30 days at most
    [InlineData(-1, 10)]
    [InlineData(-9, 10)]
    public void EachDayBringsPocketMoney(int days, int money)
    {
        using var game = new TestGame();
        game.Loop.Clock.Offset += TimeSpan.FromDays(days);

        game.Do(() =>
        {
            Assert.Equal(money, game.Service<Wallet>().Money);
            Assert.Equal(money, game.Service<Wallet>().Money);
        });
    }

    /// <summary>The clock of the computer is set ahead by some days, back, and ahead again.</summary>
    [Theory]
    [InlineData(68, 29, -29, 29, -29, 29)]
    [InlineData(12, 1, -1, 1, -1, 1)]
    [InlineData(16, 3, -3, 2, 1)]
    [InlineData(32, 10, -10, 1)] // the days after a wrong date count
    public void ADayBringsPocketMoneyOnlyOnce(int money, params int[] steps)
    {
        using var game = new TestGame();
        foreach (var days in steps)
        {
            game.Loop.Clock.Offset += TimeSpan.FromDays(days);
            game.RunFrames(2);
        }

        Assert.Equal(money, game.Ask(() => game.Service<Wallet>().Money));
    }

    private static List<Result> Buy(TestGame game, InAppPurchaseProductType product)
    {
        var results = new List<Result>();
        game.Do(() => game.Service<PurchaseService>().Buy(product, "test", results.Add));
        game.RunSeconds(0.5f);
        return results;
    }
}
