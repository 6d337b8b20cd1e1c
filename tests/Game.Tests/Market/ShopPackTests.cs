using TobHelper;

namespace Sproutmere.Tests;

public sealed class ShopPackTests : IDisposable
{
    private static readonly DateTime Morning = new(2030, 5, 1, 8, 0, 0);

    private readonly TestGame _game = new(data =>
    {
        data.currency.currencies = [new(CurrencyType.Gem, 1000)];
        data.chapters.endlessChapterIndex = 3; // the second world
        data.soldier.Unlock(SoldierType.Carrot);
    });

    public ShopPackTests()
    {
        _game.Loop.Clock.Zone = TimeZoneInfo.Utc;
        _game.Loop.Clock.SetUtc(Morning);
    }

    private ShopPacksSectionManager Packs => _game.Service<ShopPacksSectionManager>();
    private ShopPackSettings FreePack => Packs.Packs.First(pack => pack.freeRewardCount != 0);
    private ShopPackSettings AdPack => Packs.Packs.First(pack => pack.isForAds);
    private float Gems => _game.Service<CurrencyManager>().Get(CurrencyType.Gem);

    public void Dispose() => _game.Dispose();

    /// <summary>First the free one, then as many as the day allows for their price, each of this world.</summary>
    [Fact]
    public void ADaysPacksAreGivenOnceEach()
    {
        for (var i = 0; i < 8; i++)
        {
            Press(FreePack);
            if (_game.TryClick(LocalizationKey.buy))
                _game.RunSeconds(0.2f);
        }

        Assert.Equal(1000 - FreePack.currencyDailyPurchaseLimit * FreePack.cost.amount, Gems);
        using var next = new TestGame(savedGame: _game.SavedGame); // the computer has failed before a pack was opened
        var packs = next.Data.chests.unopened.Concat(next.Data.rewards.pending).Select(packs => RewardData.FromText(packs.reward))
            .Where(reward => reward.type == RewardType.Chest).ToList();
        Assert.Equal(1 + FreePack.currencyDailyPurchaseLimit, packs.Sum(pack => pack.GetAmount()));
        Assert.All(packs, pack => Assert.Equal("T2_Pack_Common_Set", pack.chest.Id));
    }

    [Theory]
    [InlineData(0, 23.9, false)]
    [InlineData(0, 24, true)]
    [InlineData(-100, 23.9, false)] // a clock that was ahead, then set right
    [InlineData(-100, 24, true)]
    public void TheFreePackComesBackAfterADay(double hoursSetBack, double hoursLater, bool isFree)
    {
        Press(FreePack);
        _game.Loop.Clock.Offset += TimeSpan.FromHours(hoursSetBack);
        _game.RunFrames(1);
        Assert.False(Packs.CanClaimFree(FreePack));
        _game.Loop.Clock.Offset += TimeSpan.FromHours(hoursLater);
        Assert.Equal(isFree, Packs.CanClaimFree(FreePack));
    }

    [Theory]
    [InlineData(1, 1.9, false)]
    [InlineData(1, 2, true)]
    [InlineData(2, 15.9, false)] // all of today's are gone, so it rests until midnight
    [InlineData(2, 16, true)]
    public void PacksForAdsRestBetweenAdsAndUntilMidnight(int ads, double hoursLater, bool isReady)
    {
        for (var i = 0; i < ads; i++)
            _game.Do(() => Packs.ClaimForAd(AdPack));
        _game.Loop.Clock.Offset = TimeSpan.FromHours(hoursLater);
        _game.Do(() => Assert.Equal(isReady, Packs.WhyNoAd(AdPack) == null));
        _game.Do(() => Assert.Equal(isReady, Packs.ShouldNotifyRewardedAd(AdPack)));
    }

    [Fact]
    public void PacksOfLaterWorldsAreNotSold()
    {
        Press(Packs.Packs[^1]);
        Assert.Equal(1000, Gems);
        Assert.False(_game.TryClick(LocalizationKey.buy));
    }

    private void Press(ShopPackSettings pack)
    {
        _game.Find<ConfirmPurchasePopup>();
        _game.Do(() => Packs.TryPurchasePack(pack));
        _game.RunSeconds(0.3f);
    }
}
