using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Tests;

public sealed class ShopPageTests
{
    [Theory]
    [InlineData(3, CurrencyType.SeedToken, 3)]
    [InlineData(6, CurrencyType.Gem, 2)] // with the first bundle
    public void ThePlusOfACounterLeadsToWhereTheCurrencyIsSold(int level, CurrencyType currency, int tab)
    {
        using var game = OpenMenu(level);
        PressPlus(game, currency);
        Assert.Equal(tab, LitTab(game));
        game.RunSeconds(1);
        Assert.Equal(tab, LitTab(game));
    }

    [Fact]
    public void ALockedShopSaysWhenItOpens()
    {
        using var game = OpenMenu(level: 2);
        PressPlus(game, CurrencyType.Gem);
        Assert.False(game.Find<CombinedShopContentView>().Object.Active);
        Assert.NotNull(game.Loop.Persistent.Find<Toast>());
    }

    /// <summary>The last sections can't come up to the tabs, so each of their tabs has to say that it was meant.</summary>
    [Fact]
    public void TheTabsFollowTheScrolling()
    {
        using var game = OpenMenu(level: 3);
        game.Do(() => game.Find<TabsNavigator>().ShowTabContent(TabContentType.Shop));
        game.RunFrames(2);
        var tabs = game.Find<CombinedShopContentView>().Object.FindAll<ShopSectionNavButton>();
        for (var i = tabs.Count - 1; i >= 0; i--)
        {
            if (!tabs[i].IsActive)
                continue;

            game.Click(tabs[i].Object.Find<TabButtonUI>().Object);
            game.RunSeconds(0.2f);
            Assert.Equal(i, LitTab(game));
        }

        game.Do(() => game.Find<CombinedShopContentView>().Object.Find<ScrollView>().NormalizedPosition = default);
        game.RunFrames(2);
        Assert.Equal(tabs.Count - 1, LitTab(game));
    }

    [Fact]
    public void KeysScrollToo()
    {
        using var game = OpenMenu(level: 3);
        game.Do(() => game.Find<TabsNavigator>().ShowTabContent(TabContentType.Shop));
        game.RunFrames(2);
        var list = game.Find<CombinedShopContentView>().Object.Find<ScrollView>();
        Press(Key.PageDown);
        Assert.InRange(list.NormalizedPosition.Y, 0.1f, 0.9f);
        Press(Key.PageUp);
        Assert.Equal(1, list.NormalizedPosition.Y, 0.001f);

        void Press(Key key)
        {
            game.Loop.Input.Press(key);
            game.RunSeconds(1);
            game.Loop.Input.Release(key);
        }
    }

    /// <summary>Nobody is offered more of what he has without end.</summary>
    [Fact]
    public void SectionsThatAreOfNoUseAreGone()
    {
        using var game = OpenMenu(level: 3);
        game.Do(() => game.Find<TabsNavigator>().ShowTabContent(TabContentType.Shop));
        Assert.NotNull(game.FindWords(LocalizationKey.shop_speed_ups));
        Assert.Null(game.FindWords(LocalizationKey.shop_dice)); // the board is still closed
        var tabs = CountTabs();

        game.Do(() => game.Service<RewardManager>().Claim(RewardData.FromText("SpeedUp.-1"), default));
        game.Do(() => game.Service<RewardManager>().Claim(RewardData.FromText("InfiniteSkipIts"), default));

        Assert.Null(game.FindWords(LocalizationKey.shop_speed_ups));
        Assert.Null(game.FindWords(LocalizationKey.shop_skip_its));
        Assert.NotNull(game.FindWords(LocalizationKey.shop_gems));
        game.RunSeconds(0.6f);
        Assert.Equal(tabs - 1, CountTabs()); // that of the skip-its

        int CountTabs() => game.Find<CombinedShopContentView>().Object.FindAll<ShopSectionNavButton>().Count(tab => tab.IsActive);
    }

    /// <summary>Buyers are spared ads, so the offers for that go, which stand above the gems. Bundles there come and go with time.</summary>
    [Fact]
    public void WhatGoesAboveMovesNothingUnderThePointer()
    {
        using var game = OpenMenu(level: 6);
        PressPlus(game, CurrencyType.Gem);
        var gems = game.FindWords(LocalizationKey.shop_gems);
        var place = gems.Object.ScreenPoint;
        game.Data.advertisement.hasMadeInAppPurchase = true;
        game.Do(() => game.Service<RewardManager>().Claim(RewardData.FromText("Gem"), default));
        game.RunFrames(2);
        Assert.False(game.Find<NoAdsShopSectionView>().Object.Active);
        Assert.Equal(place.Y, gems.Object.ScreenPoint.Y, 1f);

        foreach (var isThere in (bool[])[false, true])
        {
            game.Loop.Clock.Offset += TimeSpan.FromHours(isThere ? 24 : 72.5);
            game.RunSeconds(1.5f);
            Assert.Equal(isThere, game.FindWords(LocalizationKey.starter_pack) != null);
            Assert.Equal(place.Y, gems.Object.ScreenPoint.Y, 1f);
        }
    }

    private static TestGame OpenMenu(int level)
    {
        var game = new TestGame();
        game.Do(() =>
        {
            while (game.Data.chapters.endlessLevelIndex < level)
                game.Service<ChapterManager>().ProgressNextLevel();
        });
        game.OpenMenu();
        game.Do(() => PopupManager.Instance.CloseAllPopups());
        game.RunSeconds(0.5f);
        return game;
    }

    private static void PressPlus(TestGame game, CurrencyType currency)
    {
        var counter = game.Find<MainMenuContentView>().Object.FindAll<CurrencyLabel>().Find(label => label.CurrencyType == currency);
        game.Click(counter.Object.Find<BaseButton>().Object);
        game.RunFrames(2);
    }

    private static int LitTab(TestGame game) =>
        game.Find<CombinedShopContentView>().Object.FindAll<ShopSectionNavButton>().FindIndex(tab => tab.Object.Find<TabButtonUI>().IsSelected);
}
