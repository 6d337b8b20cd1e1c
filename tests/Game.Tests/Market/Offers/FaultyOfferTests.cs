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
    }    private static void OpenShop(TestGame game)
    {
        game.OpenMenu();
        game.Do(() => PopupManager.Instance.CloseAllPopups());
        game.Do(() => game.Service<TabsNavigator>().ShowTabContent(TabContentType.Shop));
        game.RunSeconds(1);
    }
}
