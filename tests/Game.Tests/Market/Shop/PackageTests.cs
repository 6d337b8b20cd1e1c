using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Tests;

public sealed class PackageTests : IDisposable
{
    private static readonly DateTime Monday = new(2030, 5, 6, 8, 0, 0);

    private readonly TestGame _game = new(data =>
    {
        GameLoop.Current.Clock.Zone = TimeZoneInfo.Utc;
        GameLoop.Current.Clock.SetUtc(Monday);
        data.currency.currencies = [new(CurrencyType.Gem, 5000)];
        data.store = new() { money = 500, lastPocketMoney = DateOnly.FromDateTime(Monday) };
        data.soldier.unlockeds = [SoldierType.Carrot, SoldierType.Watermelon];
    });

    public PackageTests() => _game.Find<ConfirmPurchasePopup>();

    private static int GiftAndAd => Find("SeedPackage1").FreeAmount + Find("SeedPackage1").Rewards[0].GetAmount();

    private ShopPackageManager Manager => _game.Service<ShopPackageManager>();

    public void Dispose() => _game.Dispose();

    /// <summary>A gift before it doesn't use up the bonus, nor does saying no.</summary>
    [Fact]
    public void OnlyTheFirstPurchaseBringsABonus()
    {
        Take("SeedPackage1");
        _game.Do(() => Manager.Take(Find("SeedPackage2"), "test", null));
        _game.RunSeconds(0.5f);
        _game.Click(_game.Find<ConfirmPurchasePopup>().CloseButton);
        _game.RunSeconds(0.5f);
        var (gift, seeds) = (Find("SeedPackage1").FreeAmount, Find("SeedPackage2"));
        Assert.Equal((gift, 5000), (Get(_game, CurrencyType.SeedToken), Get(_game, CurrencyType.Gem)));

        Take("SeedPackage2");
        var first = gift + TestGame.Sum([.. seeds.Rewards, .. seeds.Bonus], CurrencyType.SeedToken);
        Assert.Equal(first, Get(_game, CurrencyType.SeedToken));
        Take("SeedPackage2");
        Assert.Equal(
            (first + seeds.Rewards[0].GetAmount(), 5000 - 2 * seeds.Cost.amount), (Get(_game, CurrencyType.SeedToken), Get(_game, CurrencyType.Gem)));
    }

    /// <summary>The computer fails right after the payment, before anything was shown of the goods.</summary>
    [Theory]
    [InlineData("GemPackage3")]
    [InlineData("SeedPackage1")]
    [InlineData("ToolPackage4")]
    [InlineData("SkipItsPackage4")]
    [InlineData("WildCardPackage1")]
    [InlineData("GameSpeedPackage2")]
    [InlineData("GameSpeedPackageInfinite")]
    public void WhatIsPaidForIsNeverLost(string id)
    {
        var promised = RewardManager.MergeRewards(Manager.GetRewards(Find(id)));
        var before = promised.ConvertAll(reward => Count(_game, reward));
        Pay(id);
        var (money, gems) = (_game.Data.store.money, Get(_game, CurrencyType.Gem));

        using var next = new TestGame(savedGame: _game.SavedGame);

        Assert.Equal(promised.Select((reward, i) => before[i] + reward.GetAmount()), promised.Select(reward => Count(next, reward)));
        Assert.Equal(money, next.Data.store.money);
        if (!promised.Exists(reward => reward.currency.currency.type == CurrencyType.Gem))
            Assert.Equal(gems, Get(next, CurrencyType.Gem));
        Assert.False(next.Service<ShopPackageManager>().HasFree(Find(id)) || next.Service<ShopPackageManager>().HasFirstTimeBonus(Find(id)));
    }

    [Theory]
    [InlineData(15.9, false, true)]
    [InlineData(16, true, true)] // midnight
    [InlineData(3, false, false)]
    [InlineData(4.1, false, true)]
    [InlineData(-5000, false, false)] // the clock was ahead, and nobody has to wait until then
    public void GiftsComeWithTheDayAndAdsAfterFourHours(double hoursLater, bool hasGift, bool hasAd)
    {
        _game.Data.currency.currencies.Add(new(CurrencyType.SkipIts, 1)); // in place of the ad
        Take("SeedPackage1");
        Take("SeedPackage1");
        Assert.Equal(GiftAndAd, Get(_game, CurrencyType.SeedToken));
        Take("SeedPackage1");
        Assert.Equal(GiftAndAd, Get(_game, CurrencyType.SeedToken));

        _game.Loop.Clock.SetUtc(Monday.AddHours(hoursLater));
        _game.RunFrames(1);
        var seeds = Find("SeedPackage1");
        Assert.Equal((hasGift, hasAd), (Manager.HasFree(seeds), Manager.GetSecondsToAd(seeds) == 0));
        Assert.InRange(Manager.GetSecondsToAd(seeds), 0, 4 * 3600);

        _game.Loop.Clock.Offset = TimeSpan.FromDays(1);
        Assert.Equal((true, true), (Manager.HasFree(seeds), Manager.GetSecondsToAd(seeds) == 0));
    }

    /// <summary>The next day's gift comes during the ad, but doesn't take the place of what the ad was for.</summary>
    [Fact]
    public void AnAdAcrossMidnightPaysInFull()
    {
        _game.Loop.Clock.SetUtc(Monday.Date.AddDays(1).AddSeconds(-10));
        Take("SeedPackage1");
        _game.RunSeconds(2);
        Pay("SeedPackage1");
        _game.RunSeconds(8);
        _game.Loop.Clock.SetUtc(Monday.Date.AddDays(1));
        _game.Click(LocalizationKey.claim);
        _game.RunSeconds(1);
        _game.TryClick(LocalizationKey.tap_to_continue);
        _game.RunSeconds(2);

        Assert.Equal(GiftAndAd, Get(_game, CurrencyType.SeedToken));
        Assert.True(Manager.HasFree(Find("SeedPackage1")));
    }

    /// <summary>Whoever runs out of gems in the shop gets the same packages in front of its page.</summary>
    [Fact]
    public void ABonusTakenElsewhereIsNoLongerPromised()
    {
        var card = OpenShopAt("GemPackage2");
        Assert.True(PromisesBonus());

        Take("GemPackage2");

        Assert.Equal(5000 + TestGame.Sum([.. card.Package.Rewards, .. card.Package.Bonus], CurrencyType.Gem), Get(_game, CurrencyType.Gem));
        Assert.False(PromisesBonus());

        bool PromisesBonus()
        {
            var isPromised = false;
            _game.Do(() => isPromised = card.Object.FindAll<Label>().Exists(
                label => label.IsActive && label.Text == LocalizationService.Get(LocalizationKey.first_purchase_bonus, $"{card.Package.Bonus[0].GetAmount()}")));
            return isPromised;
        }
    }

    [Theory]
    [InlineData("WildCardPackage1", 5)] // as often as it says
    [InlineData("WildCardPackage3", 0)] // there is no legendary hero yet
    public void WildCardsAreLimited(string id, int times)
    {
        for (var i = 0; i < 7; i++)
            Take(id);
        Assert.Equal(times * Find(id).Rewards[0].GetAmount(), Count(_game, Find(id).Rewards[0]));
    }

    /// <summary>He comes out of a pack that lies in the same shop.</summary>
    [Fact]
    public void CardsForAHeroAreUnlockedWithHim()
    {
        var card = OpenShopAt("WildCardPackage3").Object.Get<GoodsCard>();
        Assert.True(card.LockedCover.Active);

        _game.Do(() => _game.Service<SoldierManager>().Unlock(SoldierType.Durian, default, out _));

        Assert.False(card.LockedCover.Active);
    }

    private ShopPackageView OpenShopAt(string id)
    {
        _game.Data.chapters.endlessLevelIndex = 5;
        _game.OpenMenu();
        _game.Do(() => PopupManager.Instance.CloseAllPopups());
        _game.RunSeconds(0.5f);
        _game.Do(() => _game.Find<TabsNavigator>().ShowTabContent(TabContentType.Shop));
        return _game.Find<CombinedShopContentView>().Object.FindAll<ShopPackageView>().Find(view => view.Package.Id == id);
    }

    private static ShopPackage Find(string id) => ShopSettings.OfTheGame.All.First(package => package.Id == id);

    /// <summary>Presses the card, says yes and takes what comes.</summary>
    private void Take(string id)
    {
        Pay(id);
        _game.RunSeconds(1);
        _game.TryClick(LocalizationKey.tap_to_continue);
        _game.RunSeconds(2);
    }

    private void Pay(string id)
    {
        _game.Do(() => Manager.Take(Find(id), "test", null));
        _game.RunSeconds(0.5f);
        _game.TryClick(LocalizationKey.buy);
        _game.RunSeconds(0.2f);
    }

    private static float Get(TestGame game, CurrencyType currency) => game.Service<CurrencyManager>().Get(currency);

    private static float Count(TestGame game, RewardData goods) => goods.type switch
    {
        RewardType.Currency => Get(game, goods.currency.currency.type),
        RewardType.UniversalCards => game.Data.card.GetUniversal(goods.universalCards.cardType, goods.universalCards.rarity).amount,
        RewardType.InfiniteSkipIts => game.Service<SkipItsManager>().HasInfinite() ? 1 : 0,
        _ => game.Data.gameSpeed.duration / goods.speedUp.duration,
    };
}
