using Sproutmere.Engine;
using Sproutmere.Workbench;
using TobHelper;

namespace Sproutmere.Tests;

/// <summary>Files that the content check names, in a published game: all screens open, and nobody pays for nothing.</summary>
public sealed class FaultyOfferTests
{
    [Fact]
    public void WhatHoldsNothingIsLeftOut()
    {
        ContentCheck.Draft("data/farm-trail.json", "{}");
        ContentCheck.Draft("data/chain-offers.json", """
            { "ChainOffers": { "titleKey": "harvest_chain", "Steps": [{ "product": "ChainOffer1" }, { "rewards": { "Gem": 10 } }], "barRewards": [{}] } }
            """);
        ContentCheck.Draft("data/daily-offers.json", """
            { "Offers": [{ "productType": "DailyOffer1", "pool": [{ "currencyType": "ArtifactKey" }] }, { "productType": "DailyOffer2" }] }
            """);
        Assert.Equal(
            ["Steps", "ChainOffers.Steps[0]", "ChainOffers.barRewards[0]", "ChainOffers2.Steps", "DailyOffer1", "DailyOffer2"],
            FarmTrailSettings.FindFaults().Concat(ShopChainOffersSettings.FindFaults()).Concat(DailyOffersSettings.FindFaults()).Select(fault => fault.Field));

        using var game = new TestGame();
        game.Reach(4); // before there are keys
        OpenShop(game);
        Assert.Equal((false, false), (game.Service<FarmTrailManager>().IsOffered, game.Service<ShopChainOffersSectionManagerV2>().IsOffered));

        game.Do(game.Service<ShopChainOffersSectionManagerV1>().ShowPopup);
        game.RunSeconds(1);
        var popup = game.Find<ShopChainOffersPopup>().Object;
        Assert.False(popup.Find<BarFill>().IsActive);
        game.Click(popup.Find<ChainStepView>().Object.Find<BaseButton>().Object);
        game.RunSeconds(5);
        Assert.Equal(10, game.Service<CurrencyManager>().Get(CurrencyType.Gem));
    }

    [Fact]
    public void TimedOffersNeedADurationAndPrices()
    {
        Draft("data/timed-offers.json", ("HeroCardOfferTier1", "None"), ("26, \"offerDurationHours\": 48", "26"), ("OneOrAllAll", "None"));
        using var game = new TestGame();
        game.Reach(31);
        Assert.Equal(
            (false, false, true),
            (game.Service<HeroCardOffersManager>().IsAvailable, game.Service<MiniMidiMaxiManager>().IsAvailable, game.Service<OneOrAllManager>().IsAvailable));
        var popup = game.Open<OneOrAllPopup>();
        Assert.Equal(ThreePacksManager.PackCount, popup.Object.FindAll<BaseButton>().Count(button => button.IsActive && button != popup.CloseButton));
    }

    /// <summary>That is no fault: any cards may be in a bundle.</summary>
    [Fact]
    public void ABundleMayHoldCardsOfSprinklersAndSeveralNewHeroes()
    {
        Draft(
            "data/bundles.json",
            ("\"Gem\": 150, \"SeedToken\": 800, \"Tool\": 80, \"T1_Pack_Rare_Set\": 1", "\"Basic\": 10"),
            ("\"Gem\": 350, \"SeedToken\": 2500, \"T2_Pack_Epic_Set\": 1", "\"Pitaya\": 5, \"Pineapple\": 5"),
            ("\"Tomato\": 30,", "\"Tomato\": 30, \"Basic\": 10,"));
        using var game = new TestGame();
        game.Reach(15);
        OpenShop(game);
        game.Do(game.Service<ShopBundleOffersSectionManager>().Get(ShopBundleOffersSectionItemType.RarePack).ShowPopup);
        game.RunSeconds(0.5f);
        var words = game.Find<ShopBundleOfferPopup>().Object.FindAll<Label>().Select(label => label.Text).ToList();
        Assert.Contains("Unlocks Pitaya", words);
        Assert.Contains("Unlocks Pineapple", words);
    }

    private static void Draft(string file, params (string Text, string Slip)[] slips) => ContentCheck.Draft(
        file, slips.Aggregate(File.ReadAllText(Path.Combine(AppFolders.Content, file)), (text, slip) => text.Replace(slip.Text, slip.Slip)));

    private static void OpenShop(TestGame game)
    {
        game.OpenMenu();
        game.Do(() => PopupManager.Instance.CloseAllPopups());
        game.Do(() => game.Service<TabsNavigator>().ShowTabContent(TabContentType.Shop));
        game.RunSeconds(1);
    }
}
