using Pelico.Sdk.Configuration;
using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Tests;

public sealed class ShowRoomTests : IDisposable
{
    private readonly TestGame _game = new();

    public ShowRoomTests() => _game.Open(ShowRoomScene.Template());

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    [InlineData(6)]
    [InlineData(7)]
    [InlineData(8)]
    [InlineData(9)]
    public void EverythingOnAPageCanBePressed(int page)
    {
        _game.Do(() => _game.Find<TabsUI>().SelectTab(page));
        _game.RunSeconds(3);

        // A list shows the first of its things.
        var buttons = _game.Find<ShowRoom>().Object.FindAll<BaseButton>()
            .Where(button => button is { IsActive: true, IsInteractable: true } and not TabButtonUI && button.Object.FindAbove<ScrollView>() == null)
            .Where(button => button != _game.Find<ShowRoom>().HomeButton);
        foreach (var button in buttons.ToArray())
        {
            _game.Click(button);
            _game.RunSeconds(0.5f);
            _game.Do(() => PopupManager.Instance.CloseAllPopups());
            _game.RunSeconds(0.5f);
        }
    }

    [Fact]
    public void CoinsFlyIntoTheJar()
    {
        _game.Do(() => _game.Find<TabsUI>().SelectTab(3));
        _game.RunSeconds(0.5f);

        _game.Click(Words("Harvest"));
        Assert.Equal(0, _game.Service<CoinJar>().Coins);
        _game.RunSeconds(2);

        Assert.Equal(12, _game.Service<CoinJar>().Coins);
        Assert.NotNull(Words("12"));

        _game.Do(() => _game.Service<CoinJar>().Add(90 - 12));
        _game.Do(() => Assert.Equal([true, true, true, false], Enumerable.Range(0, 4).Select(_ => _game.Service<CoinJar>().TryBuyBasket())));
        Assert.Equal((24, 18), (_game.Service<CoinJar>().CoinsPerHarvest, _game.Service<CoinJar>().Coins));
    }

    [Fact]
    public void AnOfferGoesWithItsAd()
    {
        _game.Do(() => _game.Find<TabsUI>().SelectTab(5));
        _game.RunSeconds(4);
        _game.Click(Words("Popup"));
        _game.RunSeconds(1);
        _game.Click("Watch an ad");
        _game.RunSeconds(6);
        _game.Do(() => Config.Service.Initialize("""{ "sdk-ads-dummy": { "RewardedLoadDurationInSeconds": 60 } }"""));
        _game.Click(LocalizationKey.claim);
        _game.RunSeconds(1);
        Assert.False(_game.Find<RewardedOfferPopup>().Shown);

        _game.Click(Words("Popup"));
        _game.RunSeconds(1);
        _game.Click("Watch an ad"); // none is loaded yet, so the offer stays
        _game.RunSeconds(2);
        Assert.True(_game.Find<RewardedOfferPopup>().Shown);
        _game.Click("No thanks");
        _game.RunSeconds(1);
        Assert.False(_game.Find<RewardedOfferPopup>().Shown);
    }

    [Theory]
    [InlineData(1, null, null)]
    [InlineData(2, null, RewardedOfferTypes.DoubleGun)]
    [InlineData(5, RewardedOfferTypes.DoubleShoot, RewardedOfferTypes.DoubleGun)]
    [InlineData(12, RewardedOfferTypes.DoubleGun, RewardedOfferTypes.DoubleShoot)]
    public void OffersChangeWithTheLevel(int level, RewardedOfferTypes? inMenu, RewardedOfferTypes? inBattle)
    {
        var all = RewardedOfferTypeSettings.All;
        var chapters = _game.Service<ChapterManager>();
        chapters.EndlessLevelIndex = level;
        var offers = new RewardedOfferManager(
            _game.Service<Advertisement>(), chapters, new() { MainMenuOffers = all, InGameOffers = all }, new SDKSettings());

        Assert.Equal(inMenu, offers.IsMainMenuOfferAvailable() ? offers.GetMainMenuOffer().Type : null);
        Assert.Equal(inBattle, offers.IsInGameOfferAvailable() ? offers.GetInGameOffer().Type : null);
    }

    private Label Words(string text) => _game.Find<ShowRoom>().Object.FindAll<Label>().Find(label => label.IsActive && label.Text == text);
}
