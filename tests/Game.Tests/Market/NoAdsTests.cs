using Pelico.Sdk.Configuration;
using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Tests;

/// <summary>After a stage there may be an ad, and after it an offer to get rid of ads. All that must lead to the menu.</summary>
public sealed class NoAdsTests
{
    [Theory]
    [InlineData("close", false)]
    [InlineData("escape", false)]
    [InlineData("cancel", false)]
    [InlineData("buy", true)]
    [InlineData("buy with extras", true)]
    public void EveryWayOutOfTheOfferLeadsToTheMenu(string way, bool isBought)
    {
        using var game = new TestGame(data =>
        {
            data.advertisement.hasShownAdNoticePopup = true;
            Config.Service.Initialize("""{ "advertisement": { "noAdsPopupFirstShownAfterIsX": 1, "noAdsPopupCd": 5 } }""");
        });
        game.Service<ChapterManager>().EndlessLevelIndex = 5;
        game.RunSeconds(4); // an ad is loaded
        game.Do(() => game.Service<GameManager>().FinishLevel());
        game.Do(() => game.Service<GameManager>().LoadMainMenu());
        game.RunSeconds(4);
        game.Do(() => game.Loop.Persistent.Find<DummyInterstitialAd>().CloseButton.Click());
        game.RunSeconds(1);
        var popup = game.Loop.Persistent.Find<NoAdsPopup>();
        Assert.True(popup.Shown);

        if (way == "buy with extras")
            game.Click(popup.Object.FindAll<TabButtonUI>().Last());
        if (way is "buy" or "buy with extras" or "cancel")
            Pay(game, popup, isBought);
        if (way is "close" or "cancel")
            game.Click(popup.CloseButton);
        if (way == "escape")
        {
            game.Loop.Input.Press(Key.Escape);
            game.RunFrames(1);
        }

        game.RunSeconds(6);
        game.FinishLoading();
        Assert.Equal(("MainMenu", isBought), (game.Loop.Scene.Name, game.Service<Advertisement>().HasNoAds()));
        var extras = TestGame.Sum(NoAdsSettings.Read().GetOffer(NoAdsOfferType.NoAdsPack2).rewards, CurrencyType.Gem);
        Assert.Equal(way == "buy with extras" ? extras : 0, game.Service<CurrencyManager>().Get(CurrencyType.Gem));
        Assert.False(popup.Shown);
        Assert.Equal(1, game.Loop.Time.Scale);
    }

    [Theory]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void WhoGetsNoAdsIsNotAskedToPayForThat(bool areBuyersSpared, bool isOffered)
    {
        using var game = new TestGame(data =>
        {
            data.advertisement.hasMadeInAppPurchase = true;
            Config.Service.Initialize($$"""{ "advertisement": { "disableInterstitialAfterIap": {{(areBuyersSpared ? "true" : "false")}} } }""");
        });
        Assert.Equal(isOffered, game.Service<NoAdsManager>().CanShowNoAdsSurfaces());
    }

    private static void Pay(TestGame game, NoAdsPopup popup, bool isBought)
    {
        var price = popup.Object.FindAll<Label>().Last(label => label.Text.StartsWith('$')).Text;
        game.Click(price);
        game.RunSeconds(0.5f);
        if (isBought)
            game.Click(price);
        else
            game.Click(LocalizationKey.cancel);
        game.RunSeconds(1);
        if (isBought)
            game.Click(LocalizationKey.tap_to_continue);
    }
}
