using Sproutmere.Engine;
using Sproutmere.Workbench;
using TobHelper;

namespace Sproutmere.Tests;

public sealed class FailOfferTests : IDisposable
{
    private static readonly DateTime Noon = new(2030, 5, 1, 12, 0, 0);

    private readonly TestGame _game = new(data => data.soldier.Unlock(SoldierType.Carrot));

    public FailOfferTests()
    {
        _game.Loop.Clock.Zone = TimeZoneInfo.Utc;
        _game.Loop.Clock.SetUtc(Noon);
    }

    private FailOfferController Offers => _game.Service<FailOfferController>();

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData("skip", false)]
    [InlineData("escape", false)]
    [InlineData("cancel, then skip", false)]
    [InlineData("buy", true)]
    public void WhateverThePlayerDecidesTheWayLeadsOnOnce(string answer, bool isBought)
    {
        _game.Service<ChapterManager>().EndlessLevelIndex = 30;
        var (offer, ended) = (Offers.GetData(FailOfferType.Power), 0);
        _game.Do(() => Offers.OfferPower(() => ended++));
        _game.RunSeconds(2);
        Assert.Equal(0, ended);

        if (answer == "escape")
        {
            _game.Loop.Input.Press(Key.Escape);
            _game.RunFrames(1);
        }
        else if (answer != "skip")
        {
            _game.ClickPrice(offer.product);
            _game.RunSeconds(0.5f);
            if (isBought)
                _game.ClickPrice(offer.product);
            else
                _game.Click(LocalizationKey.cancel);
            _game.RunSeconds(1);
        }

        if (isBought)
            _game.Click(LocalizationKey.tap_to_continue);
        else if (answer != "escape")
            _game.Click(LocalizationKey.skip);
        _game.RunSeconds(3);

        Assert.Equal((1, isBought ? TestGame.Sum(offer.rewards, CurrencyType.Gem) : 0), (ended, _game.Service<CurrencyManager>().Get(CurrencyType.Gem)));
        Assert.False(_game.Find<FailOfferPowerPopup>().Shown);
        _game.Do(() => Offers.OfferPower(() => ended++));
        Assert.Equal(isBought ? 2 : 1, ended); // once a day
    }

    [Theory]
    [InlineData(11.9, false)]
    [InlineData(12, true)]
    [InlineData(-12.1, false)] // the clock was set back
    [InlineData(-11.9, false)]
    public void WhatWasBoughtComesBackAtMidnight(double hoursLater, bool isAvailable)
    {
        _game.Service<ChapterManager>().EndlessLevelIndex = 30;
        _game.Data.shop.failOffers.GetSave(FailOfferType.Revive).lastPurchasedAt = DateOnly.FromDateTime(Noon);
        Assert.False(Offers.IsAvailable(FailOfferType.Revive));
        _game.Loop.Clock.Offset += TimeSpan.FromHours(hoursLater);
        Assert.Equal(isAvailable, Offers.IsAvailable(FailOfferType.Revive));
    }

    [Theory]
    [InlineData(1, SoldierType.Pear)]
    [InlineData(2, SoldierType.Pear, SoldierType.Pineapple)]
    [InlineData(1, SoldierType.Pineapple, SoldierType.Leek)]
    public void OnlyLegendaryHeroesBringTheGreaterOffer(int tier, params SoldierType[] heroes)
    {
        _game.Data.soldier.unlockeds = [.. heroes];
        Assert.Equal((tier, 0), (Offers.GetData(FailOfferType.Power).tier, Offers.GetData(FailOfferType.Revive).tier));
    }

    [Fact]
    public void ThereAreCardsForEveryHero()
    {
        foreach (var hero in _game.Service<SoldierManager>().Repository.Infos)
        {
            _game.Data.soldier.unlockeds = [hero.type];
            _game.Do(() => _game.Service<DeckManager>().SetSlot(hero.type, 0));
            Assert.Single(Offers.GetData(FailOfferType.Power).rewards, reward => reward.type == RewardType.UniversalCards);
        }
    }

    [Theory]
    [InlineData(SoldierType.Potato, SoldierType.Potato)]
    [InlineData(SoldierType.Pineapple, SoldierType.Potato, SoldierType.Pineapple, SoldierType.Pear)]
    [InlineData(SoldierType.Pear, SoldierType.Pear, SoldierType.Leek)] // who can't grow any more
    public void TheOfferHoldsCardsForTheBestHeroOfTheDeck(SoldierType best, params SoldierType[] deck)
    {
        var heroes = _game.Service<SoldierManager>();
        _game.Service<ChapterManager>().EndlessLevelIndex = 30;
        _game.Data.soldier.unlockeds = [.. deck, SoldierType.Starfruit]; // he stays at home
        _game.Data.soldier.GetSave(SoldierType.Leek).level = heroes.Repository.MaxUpgradeLevel;
        _game.Do(() =>
        {
            foreach (var (slot, hero) in deck.Index())
                _game.Service<DeckManager>().SetSlot(hero, slot);
        });
        Assert.Equal(best, Offers.Trainee);

        _game.Do(() => _game.Service<RewardManager>().Claim(Offers.GetData(FailOfferType.Power).rewards, default));
        Assert.True(heroes.CanUseUniversalCards(best));

        foreach (var hero in deck)
            _game.Data.soldier.GetSave(hero).level = heroes.Repository.MaxUpgradeLevel;
        Assert.False(Offers.IsAvailable(FailOfferType.Power));
    }

    /// <summary>The battle goes back to the beginning of its wave, but not what was just paid for.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    public void ABoughtReviveBringsItsCoinsAndToolsIntoTheWave(int wave)
    {
        _game.Reach(12);
        var player = new ScriptedPlayer(_game);
        player.PlayTo(wave);
        var (coins, hammers) = (Get(CurrencyType.Coin), _game.Service<HammerManager>().GetAmount());
        player.PrepareWave();
        _game.Do(() => _game.Service<StageManager>().ActiveStage.Bases[0].HealthTarget.ForceDamage(float.MaxValue));
        _game.RunSeconds(1);

        var offer = Offers.GetData(FailOfferType.Revive);
        _game.ClickPrice(offer.product);
        _game.RunSeconds(15); // the time to decide doesn't run meanwhile
        _game.ClickPrice(offer.product);
        _game.RunSeconds(1);

        Assert.False(_game.Find<RevivePopup>().Shown);
        Assert.Equal(
            (wave, coins + offer.coin, hammers + offer.hammer, TestGame.Sum(offer.rewards, CurrencyType.Gem)),
            (((StageController)_game.Service<StageManager>().ActiveStage).WaveIndex, Get(CurrencyType.Coin), _game.Service<HammerManager>().GetAmount(), Get(CurrencyType.Gem)));
        if (wave > 0)
            Assert.Equal(coins + offer.coin, _game.Data.levelProgress.PlayerMoney);
    }

    [Fact]
    public void TheWayFromALostBattleToTheMenuLeadsPastTheOffer()
    {
        _game.Reach(Offers.GetData(FailOfferType.Power).unlockLevel);
        new ScriptedPlayer(_game).PlayTo(0);
        _game.Do(() => _game.Service<ReviveController>().UseCount = int.MaxValue);
        _game.Do(() => _game.Service<StageManager>().ActiveStage.Bases.ToList().ForEach(farm => farm.HealthTarget.ForceDamage(float.MaxValue)));
        _game.RunSeconds(8);
        _game.Click(LocalizationKey.continue_);
        _game.RunSeconds(2);
        Assert.True(_game.Find<FailOfferPowerPopup>().Shown);

        _game.Click(LocalizationKey.skip);
        _game.RunSeconds(4);
        _game.FinishLoading();
        Assert.Equal("MainMenu", _game.Loop.Scene.Name);
    }

    private float Get(CurrencyType currency) => _game.Service<CurrencyManager>().Get(currency);
}
