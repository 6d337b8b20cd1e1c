using Sproutmere.Engine;
using Sproutmere.Workbench;
using TobHelper;

namespace Sproutmere.Tests;

public sealed class LimitedOfferTests
{
    [Theory] // hours since the offer began, whether it is there, and for how many hours more
    [InlineData(0, true, 48)]
    [InlineData(47, true, 1)]
    [InlineData(48, false, 0)]
    [InlineData(167, false, 0)]
    [InlineData(168, true, 48)]
    [InlineData(5000, true, 48)] // nobody has looked for months
    [InlineData(-30, true, 48)] // the clock was ahead
    public void OffersGoAndComeBack(int hours, bool isAvailable, int hoursLeft)
    {
        using var game = Start();
        Pass(game, hours);
        var offer = game.Service<MiniMidiMaxiManager>();
        Assert.Equal((isAvailable, hoursLeft), (offer.IsAvailable, (int)MathF.Round(offer.RemainingSeconds / 3600)));
    }

    [Fact]
    public void AClockThatWasAheadBuriesNothing()
    {
        using var game = Start();
        Pass(game, 9000);
        Pass(game, 50); // now it rests, a year from today
        Assert.False(game.Service<MiniMidiMaxiManager>().IsAvailable);
        Pass(game, -9050);
        Pass(game, 168);
        Assert.True(game.Service<MiniMidiMaxiManager>().IsAvailable);
    }

    [Fact]
    public void WhatIsBoughtIsGivenOnceEvenIfTheGameEndsAtOnce()
    {
        using var game = Start();
        var (gems, money) = (Gems(game), game.Service<Wallet>().Money);
        var pack = TimedOffersSettings.Read().MiniMidiMaxi.packs[1];
        game.Do(game.Service<MiniMidiMaxiManager>().ShowPopup);
        game.RunSeconds(0.5f);
        game.ClickPrice(pack.product);
        game.RunSeconds(0.5f);
        game.Click(LocalizationKey.cancel);
        game.RunSeconds(0.5f);
        Assert.Equal((gems, money), (Gems(game), game.Service<Wallet>().Money));

        game.ClickPrice(pack.product);
        game.RunSeconds(0.5f);
        game.ClickPrice(pack.product); // on the card of the store
        game.RunSeconds(0.3f); // the rewards don't show yet
        using var next = new TestGame(savedGame: game.SavedGame);
        Assert.Equal(
            (gems + TestGame.Sum(pack.rewards, CurrencyType.Gem), money - game.Service<PurchaseService>().GetPrice(pack.product)),
            (Gems(next), next.Service<Wallet>().Money));

        // It rests until it would have come back anyway.
        Assert.False(game.Service<MiniMidiMaxiManager>().IsAvailable);
        Pass(game, 168);
        Assert.True(game.Service<MiniMidiMaxiManager>().IsAvailable);
    }

    [Fact]
    public void AllPacksHoldWhatEachOfThemHolds()
    {
        using var game = Start();
        var (gems, offer) = (Gems(game), TimedOffersSettings.Read().MiniMidiMaxi);
        game.Do(() => game.Service<MiniMidiMaxiManager>().BuyAll(null));
        game.RunSeconds(0.5f);
        game.ClickPrice(offer.allProduct);
        game.RunSeconds(1);
        game.Click(LocalizationKey.tap_to_continue);
        game.RunSeconds(3);
        Assert.Equal(gems + TestGame.Sum(offer.packs.SelectMany(pack => pack.rewards), CurrencyType.Gem), Gems(game));
    }

    [Fact]
    public void APopupGoesWithItsOffer()
    {
        using var game = Start();
        var popup = game.Open<HeroCardOffersPopup>();
        Pass(game, 48);
        game.RunSeconds(0.5f);
        Assert.False(popup.Shown);
    }

    [Theory]
    [InlineData(ShopBundleOffersSectionItemType.StarterPack, 1)]
    [InlineData(ShopBundleOffersSectionItemType.PitayaUpgradePack, 3)]
    public void SomeBundlesCanBeBoughtOnlyAFewTimes(ShopBundleOffersSectionItemType type, int limit)
    {
        using var game = Start();
        game.Data.store.money = 100;
        game.Do(() => game.Service<SoldierManager>().Unlock(SoldierType.Pitaya, ResourceInfo.Undefined, out _));
        var bundle = game.Service<ShopBundleOffersSectionManager>().Get(type);
        for (var i = 0; i < limit; i++)
        {
            Assert.True(bundle.IsAvailable);
            game.Do(() => bundle.Buy());
            game.RunSeconds(0.5f);
            game.Click(bundle.PriceText);
            game.RunSeconds(0.5f);
        }

        Pass(game, 1000);
        Assert.False(bundle.IsAvailable);
    }

    private static TestGame Start()
    {
        var game = new TestGame();
        game.Service<ChapterManager>().EndlessLevelIndex = 31;
        game.Loop.Clock.Offset += TimeSpan.FromSeconds(1); // offers look once a second
        game.RunFrames(1);
        return game;
    }

    private static void Pass(TestGame game, int hours)
    {
        game.Loop.Clock.Offset += TimeSpan.FromHours(hours);
        game.RunFrames(1);
    }

    private static float Gems(TestGame game) => game.Service<CurrencyManager>().Get(CurrencyType.Gem);
}
