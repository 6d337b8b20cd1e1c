using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Tests;

public sealed class DailyOfferTests : IDisposable
{
    private static readonly DateTime Morning = new(2030, 5, 1, 8, 0, 0);

    private readonly TestGame _game = new(data =>
    {
        data.currency.currencies = [new(CurrencyType.Gem, 1000), new(CurrencyType.SkipIts, 9)];
        data.soldier.Unlock(SoldierType.Carrot);
        data.sprinkler.Unlock(SprinklerType.Basic);
    });

    public DailyOfferTests()
    {
        _game.Loop.Clock.SetUtc(Morning);
        _game.RunFrames(1);
    }

    private DailyOfferManager Stall => _game.Service<DailyOfferManager>();

    public void Dispose() => _game.Dispose();

    /// <summary>First for nothing, then for ads, then for gems; each time all of it, and nothing after that.</summary>
    [Theory]
    [InlineData(ShopDailyOfferProductType.DailyOffer1)]
    [InlineData(ShopDailyOfferProductType.DailyOffer2)]
    public void GoodsCanBeTakenAsOftenAsTheirPlaceSays(ShopDailyOfferProductType place)
    {
        var offer = Find(place);
        var settings = Stall.Settings.GetSettings(place);
        var (gems, skipIts, had) = (Get(CurrencyType.Gem), Get(CurrencyType.SkipIts), Count(offer.Reward));

        for (var i = 0; i < 9; i++)
            Take(offer);

        var times = settings.freeClaimCount + settings.rewardedClaimCount + settings.currencyClaimCount;
        Assert.Equal(times * offer.amount, Count(offer.Reward) - had);
        Assert.Equal(skipIts - settings.rewardedClaimCount, Get(CurrencyType.SkipIts));
        if (offer.currencyType != CurrencyType.Gem)
            Assert.Equal(gems - settings.currencyClaimCount * offer.cost.amount, Get(CurrencyType.Gem));
        Assert.Equal(DailyOfferClaimType.None, Stall.GetDisplayClaimType(offer));
    }

    [Fact]
    public void WhoLosesTheGemsWhileThinkingBuysNothing()
    {
        var offer = Find(ShopDailyOfferProductType.DailyOffer2);
        Take(offer); // for an ad
        var had = Count(offer.Reward);

        _game.Find<ConfirmPurchasePopup>();
        _game.Do(() => Stall.TryPurchaseOffer(offer));
        _game.RunSeconds(0.5f);
        _game.Do(() => _game.Service<CurrencyManager>().Save(CurrencyType.Gem, offer.cost.amount - 1));
        _game.Click(LocalizationKey.buy);
        _game.RunSeconds(2);

        Assert.Equal((had, offer.cost.amount - 1), (Count(offer.Reward), Get(CurrencyType.Gem)));
        Assert.Equal(0, offer.currencyClaimsUsed);
    }

    /// <summary>The computer fails while the goods are still shown.</summary>
    [Fact]
    public void PaymentGoodsAndCountAreSavedTogether()
    {
        var offer = Find(ShopDailyOfferProductType.DailyOffer2);
        Take(offer);
        var (had, gems) = (Count(offer.Reward), Get(CurrencyType.Gem));
        _game.Find<ConfirmPurchasePopup>();
        _game.Do(() => Stall.TryPurchaseOffer(offer));
        _game.RunSeconds(0.5f);
        _game.Click(LocalizationKey.buy);
        _game.RunSeconds(0.2f);

        using var next = new TestGame(savedGame: _game.SavedGame);

        Assert.Equal(gems - offer.cost.amount, next.Service<CurrencyManager>().Get(CurrencyType.Gem));
        Assert.Equal(had + offer.amount, next.Service<CardManager>().Get(offer.Reward.cards.card));
        Assert.Equal(1, next.Data.shop.dailyOfferSectionStorage.offers[1].currencyClaimsUsed);
    }

    [Theory]
    [InlineData(0, 23.9, false)]
    [InlineData(0, 24, true)]
    [InlineData(0, 500, true)]
    [InlineData(-48, 23.9, false)] // a clock that was ahead, then set right
    [InlineData(-48, 24, true)]
    public void NewGoodsComeAfterADayWhateverTheClockDid(double hoursSetBack, double hoursLater, bool areNew)
    {
        var first = GetOffers();
        _game.Loop.Clock.Offset += TimeSpan.FromHours(hoursSetBack);
        _game.RunFrames(1);
        Assert.Same(first[0], GetOffers()[0]);
        _game.Loop.Clock.Offset += TimeSpan.FromHours(hoursLater);
        Assert.Equal(areNew, first[0] != GetOffers()[0]);
    }

    [Theory]
    [InlineData(239, true)]
    [InlineData(240, false)]
    [InlineData(-5000, true)]
    public void ASwapHasToRestAndStartsTheDayAnew(double minutesLater, bool rests)
    {
        GetOffers();
        _game.Loop.Clock.Offset += TimeSpan.FromHours(20);
        _game.RunFrames(1);
        _game.Do(Stall.Refresh);
        Assert.Equal(24 * 3600, Stall.SecondsToRefresh, 1f);

        _game.Loop.Clock.Offset += TimeSpan.FromMinutes(minutesLater);
        _game.RunFrames(1);
        GetOffers();
        Assert.Equal(rests, Stall.SecondsToManualRefresh > 0);
        Assert.InRange(Stall.SecondsToManualRefresh, -1, 240 * 60);
    }

    [Fact]
    public void GoodsThatNobodyKnowsAreDrawnAnew()
    {
        Action<DailyOfferData>[] damages =
        [
            offer => (offer.type, offer.currencyType) = (RewardType.Currency, (CurrencyType)99),
            offer => (offer.type, offer.soldierType, offer.cardType) = (RewardType.Cards, (SoldierType)(-1), CardType.Soldier),
            offer => offer.cost = new((CurrencyType)99, 5),
        ];
        foreach (var damage in damages)
        {
            var offer = GetOffers()[1];
            damage(offer);
            Assert.DoesNotContain(offer, GetOffers());
        }
    }

    [Fact]
    public void AStallWithNothingButWrongGoodsStaysEmpty()
    {
        _game.Open(new SceneTemplate("Stall", () => [Ui.Canvas(CanvasOrder.Panels, DailyOffersSectionView.Template())], new WrongStall()));
        Assert.Empty(GetOffers());
    }

    [Fact]
    public void ALockedPlaceChoosesItsHeroWhenItOpens()
    {
        var offer = Find(ShopDailyOfferProductType.DailyOffer6);
        Take(offer);
        Assert.False(offer.IsResolved);

        _game.Data.soldier.Unlock(SoldierType.Pear); // epic

        Assert.Equal(SoldierType.Pear, Find(ShopDailyOfferProductType.DailyOffer6).soldierType);
    }

    private IReadOnlyList<DailyOfferData> GetOffers()
    {
        IReadOnlyList<DailyOfferData> offers = null;
        _game.Do(() => offers = Stall.GetCurrentOffers());
        return offers;
    }

    private DailyOfferData Find(ShopDailyOfferProductType place) => GetOffers().First(offer => offer.product == place);

    /// <summary>Presses the card, says yes and takes what comes.</summary>
    private void Take(DailyOfferData offer)
    {
        _game.Find<ConfirmPurchasePopup>();
        _game.Do(() => Stall.TryPurchaseOffer(offer));
        _game.RunSeconds(0.5f);
        if (_game.TryClick(LocalizationKey.buy))
            _game.RunSeconds(1);
        _game.TryClick(LocalizationKey.tap_to_continue);
        _game.RunSeconds(2);
    }

    private float Get(CurrencyType currency) => _game.Service<CurrencyManager>().Get(currency);

    private float Count(RewardData goods) =>
        goods.type == RewardType.Currency ? Get(goods.currency.currency.type) : _game.Service<CardManager>().Get(goods.cards.card);

    private sealed class WrongStall : IInstaller
    {
        public void Install(Bindings bindings)
        {
            bindings.Instance(new DailyOffersSettings { Offers = [new() { pool = [new() { type = RewardType.Dice }] }] });
            bindings.Single<DailyOfferManager>();
        }
    }
}
