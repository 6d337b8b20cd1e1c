using Sproutmere.Engine;
using Sproutmere.Workbench;
using TobHelper;
using static TobHelper.CurrencyType;
using static TobHelper.SoldierType;

namespace Sproutmere.Tests;

public sealed class RosterTests : IDisposable
{
    private static readonly ResourceInfo Gift = ResourceInfo.Source(ResourceFrom.Other, "test");

    private readonly TestGame _game = new();

    private SoldierManager Heroes => _game.Service<SoldierManager>();
    private SprinklerManager Sprinklers => _game.Service<SprinklerManager>();
    private CardManager Cards => _game.Service<CardManager>();
    private DeckManager Deck => _game.Service<DeckManager>();
    private CurrencyManager Currencies => _game.Service<CurrencyManager>();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void TheFirstCardBringsItsHeroIntoTheDeckAndIsToldOnce()
    {
        var told = new List<SoldierType>();
        _game.Signals.Subscribe<SoldierUnlockedSignal>(signal => told.Add(signal.type));

        Claim(RewardData.Of(Carrot, cards: 3));
        Claim(RewardData.Of(Carrot, cards: 2));

        Assert.Equal(5, Cards.Get(Carrot));
        Assert.Equal([Carrot], told);
        Assert.Equal([Carrot], Heroes.UnlockPopupQueue);
        Assert.Equal([Carrot], Deck.GetAllPlaceables(DeckType.Soldier).Select(plant => plant.soldierType));
    }

    [Fact]
    public void WhoComesFromANewerVersionStaysOutOfSight()
    {
        using var game = new TestGame(data =>
        {
            data.deck.soldierSlots = [new() { type = 999, unlocked = true }, new() { type = (int)Carrot, index = 1, unlocked = true }];
            data.deck.sprinklerSlots = [new() { type = 999, unlocked = true }];
            (data.soldier.unlockeds, data.soldier.unannounced) = ([(SoldierType)999], [(SoldierType)999]);
        });
        var deck = game.Service<DeckManager>();

        Assert.Equal([Carrot], deck.GetAllPlaceables(DeckType.Soldier).Select(plant => plant.soldierType));
        Assert.Empty(deck.GetAllPlaceables(DeckType.Sprinkler));

        var heroes = game.Service<SoldierManager>();
        Assert.False(heroes.HasAnyNew() || heroes.HasAnyUpgradable() || game.Service<UnlockPresenter>().HasAny);
        Assert.Single(game.Data.soldier.unlockeds);
    }

    [Fact]
    public void AnUpgradeBringsWhatItPromises()
    {
        for (var hero = _game.Data.soldier.GetSave(Carrot); hero.level < 14;)
        {
            var promised = Heroes.GetStatUpgradedValue(Carrot, StatType.Health);
            hero.level++;
            Assert.Equal(promised, Heroes.GetStatCurrentValue(Carrot, StatType.Health));
        }
    }

    [Fact]
    public void AnUpgradeMakesTheHeroOfTheNextBattleStronger()
    {
        var settings = Heroes.GetSettings(Carrot);
        var before = Battle(settings);
        var promised = Heroes.GetStatUpgradedValue(Carrot, StatType.Health);
        Claim(RewardData.Of(Carrot, cards: 100));
        Claim(RewardData.Of(SeedToken, 100_000));

        _game.Do(() => Assert.True(Heroes.Upgrade(Carrot, "test", out _)));

        var after = Battle(settings);
        Assert.Equal(promised, after.GetCurrentValue(StatType.Health), 2);
        Assert.True(after.GetCurrentValue(StatType.AttackSpeed) < before.GetCurrentValue(StatType.AttackSpeed));

        for (var level = 3; level <= 4; level++)
            _game.Do(() => Assert.True(Heroes.Upgrade(Carrot, "test", out _)));
        Assert.Equal(Heroes.GetStatCurrentValue(Carrot, StatType.Health), Battle(settings).GetCurrentValue(StatType.Health), 2);
        Assert.True(Battle(settings).GetCurrentValue(StatType.MoveSpeed) > before.GetCurrentValue(StatType.MoveSpeed)); // its mastery
    }

    [Fact]
    public void AnUpgradeIsFeltInTheNextBattle()
    {
        var expected = FirstBlow() * Heroes.GetStatUpgradedValue(Potato, StatType.Attack) / Heroes.GetStatCurrentValue(Potato, StatType.Attack);
        Claim(RewardData.Of(Potato, cards: 100));
        Claim(RewardData.Of(SeedToken, 100_000));
        _game.Do(() => Assert.True(Heroes.Upgrade(Potato, "test", out _)));
        Assert.Equal(expected, FirstBlow(), 2);

        float FirstBlow()
        {
            var (_, foes) = Skirmish.Begin(_game).AddWithFoes(Potato);
            var damage = 0f;
            foreach (var foe in foes)
                foe.HealthTarget.OnDamaged += amount => damage = amount;
            for (var frame = 0; frame < 300 && damage == 0; frame++)
                _game.RunFrames(1);
            return damage;
        }
    }

    [Fact]
    public void NothingIsLostIfTheComputerFailsASecondLater()
    {
        var cost = Heroes.GetCurrentUpgradeCost(Carrot);
        Claim(RewardData.Of(Carrot, cards: cost.cardCost + 1));
        Claim(RewardData.Of(SeedToken, cost.currencyCost.amount + 5));
        _game.Do(() => Assert.True(Heroes.Upgrade(Carrot, "test", out _)));
        _game.RunSeconds(1.1f);

        using var next = new TestGame(savedGame: _game.SavedGame);
        var heroes = next.Service<SoldierManager>();
        Assert.Equal((2, 1, 5), (heroes.GetLevel(Carrot), next.Service<CardManager>().Get(Carrot), next.Service<CurrencyManager>().Get(SeedToken)));
        Assert.True(next.Service<DeckManager>().IsActiveOnDeck(Carrot));
        Assert.Equal([Carrot], heroes.UnlockPopupQueue);
    }

    [Theory]
    [InlineData(0, 0.5f, true, 0)] // less than one token is forgiven
    [InlineData(0, 1, false, 1)] // the rest is offered for gems
    [InlineData(1, 5, false, 0)] // missing cards come first
    public void UpgradesNeedCardsAndSeedTokens(int missingCards, float missingTokens, bool works, int offers)
    {
        var cost = Heroes.GetCurrentUpgradeCost(Tomato);
        var (cards, tokens) = (cost.cardCost - missingCards, cost.currencyCost.amount - missingTokens);
        var offered = 0;
        _game.Signals.Subscribe<OpenConversionPopupSignal>(signal => offered++);
        Claim(RewardData.Of(Tomato, cards));
        _game.Do(() => Currencies.Save(SeedToken, tokens));

        _game.Do(() => Assert.Equal(works, Heroes.Upgrade(Tomato, "test", out _)));

        Assert.Equal((works ? 2 : 1, offers), (Heroes.GetLevel(Tomato), offered));
        Assert.Equal(works ? (0, 0f) : (cards, tokens), (Cards.Get(Tomato), Currencies.Get(SeedToken)));
    }

    [Fact]
    public void WhoDoesNotWaitForACardPaysInGems()
    {
        _game.Do(() => Currencies.Save(Gem, Heroes.GetInfo(Eggplant).unlockCostData.currencyCost.amount + 50));
        _game.Do(() => Assert.True(Heroes.TryBuy(Eggplant, "test", out _)));
        _game.Do(() => Assert.False(Heroes.TryBuy(Mushroom, "test", out _)));

        Assert.Equal([Eggplant], Heroes.GetUnlockeds());
        Assert.Equal(50, Currencies.Get(Gem));

        // A better sprinkler also takes its time.
        _game.Do(() => Currencies.Save(Gem, 9000));
        _game.Do(() =>
        {
            Assert.False(Sprinklers.TryBuy(SprinklerType.Electric, "test", out var message));
            Assert.Equal($"Reach level {Sprinklers.GetInfo(SprinklerType.Electric).unlockLevel} to unlock this", message);
        });
    }

    [Fact]
    public void PacksHoldCardsOfThoseWhomThePlayerCanHave()
    {
        var locked = new RewardCardPack(PlaceableType.Plant, Rarity.Common, 1, false, 0, 0, 40, fromLocked: true);
        Claim(new() { type = RewardType.CardPack, cardPack = locked });
        Assert.All(Heroes.GetUnlockeds(), type => Assert.Equal(Rarity.Common, Heroes.GetInfo(type).rarity));
        Assert.Equal(40, Heroes.GetUnlockeds().Sum(type => Cards.Get(type)));

        // Whoever has nobody of a rarity gets one who would come later.
        _game.Do(() =>
        {
            var drawn = Cards.ResolveCardPackRewards(locked with { rarity = Rarity.Epic, fromLocked = false }).Single();
            Assert.Equal((Rarity.Epic, 3, 40), (Heroes.GetInfo(drawn.cards.soldierType).rarity, Heroes.GetInfo(drawn.cards.soldierType).unlockWorld, drawn.GetAmount()));
        });
    }

    [Fact]
    public void WildCardsBecomeCardsOfAHero()
    {
        Claim(new() { type = RewardType.UniversalCards, universalCards = new(CardType.Soldier, Rarity.Rare, 4) });

        _game.Do(() => Assert.False(Cards.TryConvertUniversal(Heroes.GetInfo(Watermelon), 5)));
        _game.Do(() => Assert.False(Cards.TryConvertUniversal(Heroes.GetInfo(Watermelon), 0)));
        _game.Do(() => Assert.True(Cards.TryConvertUniversal(Heroes.GetInfo(Watermelon), 3)));

        Assert.Equal((3, 1), (Cards.Get(Watermelon), Cards.GetUniversal(CardType.Soldier, Rarity.Rare)));
        Assert.True(Heroes.IsUnlocked(Watermelon));
    }

    [Fact]
    public void TheDeckHasRoomForFiveHeroes()
    {
        Claim(RewardData.Of(Broccoli, 1)); // waits for the player
        foreach (var type in new[] { Tomato, Carrot, Corn, Potato, Eggplant, Mushroom })
            Claim(RewardData.Of(type, 1));

        var deck = Deck.GetAllPlaceables(DeckType.Soldier).Select(plant => plant.soldierType);
        Assert.Equal([Tomato, Carrot, Corn, Potato, Eggplant], deck);
        Assert.False(Deck.CanBeSlotted(Tomato));
        Assert.True(Deck.CanBeSlotted(Mushroom));
        _game.Do(() => Assert.Null(Deck.SetSlot(Mushroom, 5)));
        _game.Do(() => Deck.SetSlot(Mushroom, 0));
        Assert.False(Deck.IsActiveOnDeck(Tomato));
    }

    [Fact]
    public void PowerIsThatOfAnAverageCard()
    {
        Assert.Equal(0, Deck.GetPlayerPower());
        _game.Do(() =>
        {
            Deck.SetSlot(Tomato, 1);
            Deck.SetSlot(Asparagus, 3);
            Heroes.SetLevel(Asparagus, 2);
            Deck.SetSlot(SprinklerType.Electric, 0);
            Sprinklers.SetLevel(SprinklerType.Electric, 3);
        });
        Assert.Equal(Rarity.Epic, Heroes.GetInfo(Asparagus).rarity);
        Assert.Equal((10 + 80 * 1.45f) / 2 * 2 * 1.15f * 1.15f, Deck.GetPlayerPower(), 2);
    }

    [Fact]
    public void ANewLookIsWornAtOnceAndTheOldOneIsATapAway()
    {
        _game.WinFirstLevel();
        _game.OpenMenu();
        Claim(new() { type = RewardType.SkinVariant, skinVariant = new(Tomato, 1) });
        Assert.Equal("tomato-1", Heroes.GetVariantInfo(Tomato).path);

        _game.Do(() => _game.Signals.Fire(new ShowCharacterInfoPopupSignal(Heroes.GetInfo(Tomato))));
        _game.RunSeconds(0.5f);
        _game.Click(LocalizationKey.skin_title);
        _game.Click(LocalizationKey.skin_wear);
        Assert.Equal("tomato", Heroes.GetVariantInfo(Tomato).path);
        _game.Do(() => Assert.False(_game.Service<HeroSkinsManager>().TrySelectVariant(Tomato, 2)));
    }

    /// <summary>Each is raised while his skill is read.</summary>
    [Fact]
    public void AHerosMasteryOpensAtHisNextStep()
    {
        _game.WinFirstLevel();
        _game.OpenMenu();
        foreach (var (hero, level, next) in new[] { (Tomato, 11, "13"), (Carrot, 2, "3"), (Tomato, 12, "13"), (Carrot, 6, "8") })
        {
            _game.Do(() => _game.Signals.Fire(new ShowCharacterInfoPopupSignal(Heroes.GetInfo(hero))));
            _game.Click(LocalizationKey.skill);
            _game.Do(() => Heroes.SetLevel(hero, level));
            _game.Do(() => Currencies.Add(SeedToken, 1, Gift)); // the page hears of it
            _game.Click(LocalizationKey.mastery);
            _game.RunSeconds(0.5f);

            var list = _game.Find<MasteryInfoView>().Object.Find<ScrollView>();
            var step = list.Object.FindAll<ListRow>().Find(row => row.Object.Find<Label>().Text == next);
            Assert.True(list.Rect.Contains(step.Rect.WorldBox.Centre), $"{hero} {level}");
            _game.Do(() => _game.Find<CharacterInfoPopup>().Hide());
        }
    }

    [Fact]
    public void ALookTakesItsFrameAlong()
    {
        var card = _game.Ask(Ui.HeroCard);
        Wear(new() { path = "tomato-1", cardBigOverride = "ui/card-epic" });
        Assert.Equal("ui/card-epic", card.Frame.Picture.Name);
        Wear(new() { path = "tomato" });
        Assert.Equal("ui/card-common", card.Frame.Picture.Name);

        void Wear(VariantInfo look) => _game.Do(() =>
        {
            card.Rarity = Rarity.Common;
            card.SetHero(look);
        });
    }

    private StatsController Battle(SoldierSettings settings) => Heroes.CreateStatsController(settings);

    private void Claim(RewardData reward) => _game.Do(() => _game.Service<RewardManager>().Claim(reward, Gift));
}
