using System.Numerics;
using Pelico.Sdk.Accounts;
using Sproutmere.Engine;
using Sproutmere.Workbench;
using TobHelper;

namespace Sproutmere.Tests;

public sealed class MenuTests
{
    [Fact]
    public void NewPlayersLandInTheFirstLevelWithTheirFirstCards()
    {
        using var game = new TestGame();
        var pages = 0;
        game.Signals.Subscribe<ScreenOpenedSignal>(_ => pages++);
        game.Open(MainMenuScene.Template());
        game.RunSeconds(0.1f);

        Assert.Equal(("Loading", 0), (game.Loop.Scene.Name, pages));
        Assert.False(game.Data.firstLaunch);
        Assert.Equal(30, game.Service<MainEnergyManager>().GetCurrentEnergy());
        Assert.True(game.Service<DeckManager>().IsActiveOnDeck(SoldierType.Tomato));
        Assert.True(game.Service<DeckManager>().IsActiveOnDeck(SprinklerType.Basic));
    }

    [Fact]
    public void PlayingTakesEnergy()
    {
        using var game = OpenMenu(level: 2);
        game.Data.energyStorage.mainEnergy.currentEnergy = 5;
        game.Click(LocalizationKey.play);
        Assert.Equal((0, "Loading"), (game.Data.energyStorage.mainEnergy.currentEnergy, game.Loop.Scene.Name));
    }

    [Fact]
    public void WhoeverSignsInWaitsForHisAccountAndKeepsHisFarm()
    {
        Assert.SkipUnless(DeviceManager.HasInternet(), "This computer has no network.");
        using var game = OpenMenu(level: 2);
        game.Do(() => PlatformAccount.Current.AnswerSeconds = 0.3f);
        game.Open<SaveProgressPopup>();
        game.Click(LocalizationKey.login_with_google);
        game.RunSeconds(5);

        Assert.NotNull(game.FindWords(LocalizationKey.log_out));
        Assert.Equal(2, JsonStorage.Parse(game.Close()).chapters.endlessLevelIndex);
    }

    [Fact]
    public void WhoeverIsNewIsIntroducedOnceAndTakesItsPlaceInTheDeck()
    {
        using var game = OpenMenu(level: 2);
        game.Do(() => game.Service<CardManager>().Add(SoldierType.Carrot, 1, default));
        game.Do(() => game.Service<CardManager>().Add(SoldierType.Carrot, 3, default));
        game.Do(() => game.Service<CardManager>().Add(SprinklerType.Fast, 1, default));
        Assert.True(game.Service<DeckManager>().IsActiveOnDeck(SoldierType.Carrot));

        game.RunSeconds(2);
        Assert.Equal(SoldierType.Carrot, game.Find<SoldierUnlockPopup>().Info.type);
        game.Click(LocalizationKey.continue_);
        game.RunSeconds(2);
        Assert.Equal((false, true), (game.Find<SoldierUnlockPopup>().Shown, game.Find<SprinklerUnlockPopup>().Shown));
        game.Click(LocalizationKey.continue_);
        game.RunSeconds(3);
        Assert.False(game.Find<SoldierUnlockPopup>().Shown || game.Find<SprinklerUnlockPopup>().Shown);
        var carrot = game.Service<CardManager>().GetSave(SoldierType.Carrot);
        Assert.False(carrot.seen); // but his page still calls him new

        carrot.amount = 0; // spent after a defeat, before the player has been there
        foreach (var page in (TabContentType[])[TabContentType.Troops, TabContentType.MainMenu])
        {
            game.Do(() => game.Service<TabsNavigator>().ShowTabContent(page));
            game.RunSeconds(1);
        }

        Assert.True(carrot.seen);
    }

    [Fact]
    public void APassThatIsOverEndsInTheMenu()
    {
        using var game = OpenMenu(level: 20);
        var pass = game.Service<BattlePassManager>();
        game.Do(() => pass.RefreshCycleRemainingTime());
        game.Do(pass.NextStep);
        game.Loop.Clock.Offset += TimeSpan.FromDays(40);
        for (var news = 0; news < 20; news++)
        {
            game.Do(() => PopupManager.Instance.CloseAllPopups());
            game.RunSeconds(1);
        }

        Assert.Equal(0, pass.GetCurrentLevel());
    }

    [Fact]
    public void TheOpenMenuHasRoomForWhoJoinsTheFarm()
    {
        using var game = OpenMenu(level: 4);
        game.Do(() => game.Service<SoldierManager>().ForceUnlock(SoldierType.Tomato));
        game.Do(() => game.Find<TabsNavigator>().ShowTabContent(TabContentType.Troops)); // the page remembers its cards
        game.Do(() => game.Find<TabsNavigator>().ShowTabContent(TabContentType.MainMenu));

        game.Do(() => game.Service<CardManager>().Add(SoldierType.Corn, 1, default));
        Assert.Contains(SoldierType.Corn, CardsOn<MainMenuContentView>().Select(card => card.Type));

        game.Do(() => game.Find<TabsNavigator>().ShowTabContent(TabContentType.Troops));
        var collection = CardsOn<TroopsContentView>().ToLookup(card => card.Object.FindAbove<Grid>(), card => card.Type);
        Assert.Contains(collection, cards => cards.Key != null && cards.Order().SequenceEqual([SoldierType.Tomato, SoldierType.Corn]));

        IEnumerable<TroopsSoldierView> CardsOn<T>() where T : Component =>
            game.Find<T>().Object.FindAll<TroopsSoldierView>().Where(card => card.IsActive);
    }

    [Fact]
    public void WhatThePlayerHasSeenIsNoLongerNew()
    {
        using var game = OpenMenu(level: 40);
        game.Do(() =>
        {
            PopupManager.Instance.CloseAllPopups();
            game.Service<CardManager>().Add(SoldierType.Corn, 1, default);
            game.Service<ArtifactManager>().PullArtifacts(new(1, default));
        });
        var card = game.Service<CardManager>().GetSave(SoldierType.Corn);
        Assert.True(!card.seen && game.Service<ArtifactManager>().HasNew());

        foreach (var page in new[] { TabContentType.Deck, TabContentType.Artifacts, TabContentType.MainMenu })
        {
            game.Do(() => game.Find<TabsNavigator>().ShowTabContent(page));
            game.RunSeconds(1);
        }

        Assert.True(card.seen && !game.Service<ArtifactManager>().HasNew());
    }

    [Fact]
    public void FeaturesAreAnnouncedAsSoonAsSomethingLeadsToThem()
    {
        using var game = OpenMenu(new FeatureUnlockRepository().Get(GameFeature.LuckyRoll).unlockAtLevel.Value);
        var popup = game.Find<PopupUnlockFeature>();
        var features = game.Service<FeatureUnlockManager>();
        game.Do(() => game.Find<TabsNavigator>().ShowTabContent(TabContentType.Shop)); // their ways stand on the map
        do
            Leave();
        while (popup.Shown);
        Assert.Equal([GameFeature.Farm, GameFeature.Runes, GameFeature.LuckyRoll], features.CollectPendingPopups());

        game.Do(() => game.Find<TabsNavigator>().ShowTabContent(TabContentType.MainMenu));
        do
            Leave();
        while (popup.Shown);
        Assert.Empty(features.CollectPendingPopups());

        void Leave()
        {
            game.RunSeconds(5);
            Assert.True(popup.Shown);
            game.Click(LocalizationKey.tap_to_close);
            game.RunSeconds(3);
        }
    }

    [Theory]
    [InlineData(-1, false)]
    [InlineData(0, true)]
    public void TheWayToTheSideModesOpensWithTheFirstOfThem(int levelsLater, bool isOpen)
    {
        using var game = OpenMenu(GameModeRepository.Read().Rules.Values.Min(mode => mode.UnlockLevel) + levelsLater);
        Assert.Equal(isOpen, !game.Find<GameModesTabButton>().Object.Get<TabButtonUI>().IsLocked);
        game.Do(() => PopupManager.Instance.CloseAllPopups());
        game.RunSeconds(0.3f);
        game.Click(game.Find<GameModeMenuButton>().Object);
        Assert.Equal(isOpen, game.Find<GameModeContentView>().Object.Active);
    }

    /// <summary>However far the player looks, only near chapters are there, and the halo stays with the present level.</summary>
    [Theory]
    [InlineData(2)]
    [InlineData(81)]
    public void NothingStandsBehindTheTitleOfTheMapOrItsDeck(int level)
    {
        using var game = OpenMenu(level);
        game.RunSeconds(2);
        var props = game.Find<MainMenuProgressViewer>().Object.FindAll<Sprite>()
            .Where(prop => prop.Picture.Name.StartsWith("board/prop-", StringComparison.Ordinal) && prop.Transform.ToWorld.M22 > 0);
        Assert.NotEmpty(props);
        Assert.DoesNotContain(props, prop => PointOf(prop, 1) > MainMenuProgressViewer.TitleFoot);
        Assert.DoesNotContain(props, prop => PointOf(prop, 0.5f) < MainMenuProgressViewer.DeckTop);

        static float PointOf(Sprite prop, float partOfHeight) =>
            Vector2.Transform(new(0, partOfHeight * (prop.Picture.Size.Y - prop.Picture.Pivot.Y)), prop.Transform.ToWorld).Y;
    }

    [Fact]
    public void TheMapFollowsTheViewAndFindsItsWayBack()
    {
        using var game = OpenMenu(level: 40);
        var map = game.Find<MainMenuProgressViewer>();
        var scroll = map.Object.Get<ScrollView>();
        foreach (var place in (float[])[0, 1, 0.3f, 0])
        {
            game.Do(() => scroll.NormalizedPosition = new(0, place));
            game.RunFrames(3);
            Assert.InRange(ShownChapters().Count, 1, 5);
        }

        var first = ShownChapters().SelectMany(chapter => chapter.Object.FindAll<LevelProgressItem>()).ToList();
        Assert.Contains(first, level => level.Object.Find<Label>().Text == "1");
        Assert.DoesNotContain(ShownChapters(), chapter => chapter.Object.FindAll<UIBreathEffect>().Exists(halo => halo.IsActive));

        List<ChapterProgressItem> ShownChapters() => map.Object.FindAll<ChapterProgressItem>().FindAll(chapter => chapter.IsActive);
    }

    /// <summary>The way into a new world is shown once, and holds back the news of the menu, but nobody who wants to play on.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheWayToTheNextLevelHoldsNobodyUp(bool isInAHurry)
    {
        using var game = new TestGame();
        game.Reach(level: 7);
        game.Data.chapters.levelOnMap = 6;
        game.Data.featureUnlock.Get(GameFeature.Farm).isPopupPending = true;
        game.Open(MainMenuScene.Template());
        game.RunSeconds(1);
        Assert.True(game.Find<MapJourney>().Shown);
        Assert.False(game.Find<PopupUnlockFeature>().Shown);

        if (isInAHurry)
        {
            game.Click(game.FindWords(LocalizationKey.play).ScreenPoint);
            game.RunFrames(1);
            Assert.Equal("Loading", game.Loop.Scene.Name);
            return;
        }

        game.RunSeconds(6);
        Assert.False(game.Find<MapJourney>().Shown);
        Assert.True(game.Find<PopupUnlockFeature>().Shown);
        game.Open(MainMenuScene.Template());
        Assert.DoesNotContain(game.Loop.Scene.Objects, thing => thing.Get<MapJourney>() != null);
    }

    [Theory]
    [InlineData(10)]
    [InlineData(3)] // into a new chapter
    public void TheHeroOfTheMapWalksFromTheLevelThatIsWonToTheNextOne(int wonLevel)
    {
        using var game = new TestGame();
        game.Reach(wonLevel);
        game.Open(MainMenuScene.Template());
        game.RunSeconds(3);
        var start = PlaceOf(Halo);

        game.Reach(wonLevel + 1);
        game.Open(MainMenuScene.Template());
        game.RunFrames(2);
        Assert.Equal(start, PlaceOf(Halo));
        game.RunSeconds(6);
        var end = (PlaceOf(Halo), PlaceOf(Hero));
        game.Open(MainMenuScene.Template());
        game.RunSeconds(3);
        Assert.Equal((PlaceOf(Halo), PlaceOf(Hero)), end);

        SceneObject Halo() => game.Find<MainMenuProgressViewer>().Object.Find<UIBreathEffect>().Object;
        SceneObject Hero() => Halo().Parent.Find<Rig>().Object;
        Vector2 PlaceOf(Func<SceneObject> thing) =>
            Vector2.Round(game.Find<MainMenuProgressViewer>().Object.Get<ScrollView>().Content.FromWorld(thing().Transform.Point));
    }

    [Fact]
    public void TheBonusOfAChapterIsGivenOnceForAnAd()
    {
        using var game = OpenMenu(FirstLevels.Read().AdOffers);
        game.RunSeconds(5); // the first ad takes its time
        game.Do(() => PopupManager.Instance.CloseAllPopups()); // of what has opened
        game.RunSeconds(0.5f);
        var bonusesBefore = FindBonuses(game).Count;
        var bonus = FindBonuses(game)[^1]; // the lowest on the map
        game.Do(() => game.Find<MainMenuProgressViewer>().Object.Find<ScrollView>().Show(bonus, 0));
        game.RunFrames(1);
        game.Click(bonus.Object.Find<RewardedAdButton>());
        game.RunSeconds(7);
        game.Click(LocalizationKey.claim);
        game.RunSeconds(1);
        game.Click(LocalizationKey.tap_to_continue);
        game.RunSeconds(3);
        Assert.Equal(SagaRewardSettings.Read().Rules[0].reward.GetAmount(), game.Service<CurrencyManager>().Get(CurrencyType.SeedToken));
        Assert.False(bonus.IsActive);

        using var next = new TestGame(savedGame: game.Close());
        next.Open(MainMenuScene.Template());
        Assert.Equal([1], next.Data.saga.claimedChapterIndexes);
        Assert.Equal(bonusesBefore - 1, FindBonuses(next).Count);

        static List<SagaRewardItem> FindBonuses(TestGame game) =>
            game.Loop.Scene.Find<MainMenuProgressViewer>().Object.FindAll<SagaRewardItem>().FindAll(item => item.IsActive);
    }

    [Fact]
    public void ANewHeroTakesThePlaceOfAnotherInAFullDeck()
    {
        using var game = OpenMenu(level: 5);
        var deck = game.Service<DeckManager>();
        game.Do(() =>
        {
            foreach (var hero in new[] { SoldierType.Tomato, SoldierType.Carrot, SoldierType.Corn, SoldierType.Potato, SoldierType.Kiwi })
                game.Service<SoldierManager>().Unlock(hero, default, out _);
            game.Service<SoldierManager>().ForceUnlock(SoldierType.Pepper);
            game.Service<SoldierManager>().UnlockPopupQueue.Clear();
            game.Find<TabsNavigator>().ShowTabContent(TabContentType.Troops);
        });
        game.RunSeconds(0.5f);

        game.Click(LocalizationKey.pepper_title);
        game.RunSeconds(0.5f);
        game.Click(LocalizationKey.choose);
        game.RunSeconds(0.5f);
        game.Click(new Vector2(540, Screen.Height - 380)); // the middle of the deck
        game.Click(new Vector2(340, Screen.Height - 380)); // no longer a choice: tells about the hero
        game.RunSeconds(0.5f);

        Assert.Equal(
            [SoldierType.Tomato, SoldierType.Carrot, SoldierType.Pepper, SoldierType.Potato, SoldierType.Kiwi],
            deck.GetAllPlaceables(DeckType.Soldier).Select(plant => plant.soldierType));
        Assert.False(game.Find<TroopsSoldierMenuView>().Shown);
        Assert.Equal(SoldierType.Carrot, game.Find<CharacterInfoPopup>().Info.type);
    }

    [Fact]
    public void ATabCallsForWhatCameWhileItsPageWasClosed()
    {
        using var game = OpenMenu(level: 4);
        var pages = game.Find<TabsNavigator>();
        game.Do(() => pages.ShowTabContent(TabContentType.Troops));
        game.RunFrames(2);
        game.Do(() => pages.ShowTabContent(TabContentType.MainMenu));
        game.Do(() => game.Service<CardManager>().Add(SprinklerType.Fast, 1, default));
        game.Do(() => pages.ShowTabContent(TabContentType.Troops));
        Assert.True(pages.FindTab(TabContentType.Sprinklers).Object.Find<UINewTagAnimation>().IsActive);
    }

    [Fact]
    public void TheTabOfTheModesIsNewOnlyForModesOnItsPage()
    {
        using var game = OpenMenu(level: 60);
        game.Do(() =>
        {
            var (modes, unlocks) = (game.Service<GameModeManager>(), game.Service<FeatureUnlockManager>());
            Assert.True(modes.IsAnyRecentlyActivated());
            foreach (var mode in modes.GetGameModes())
                unlocks.ClearRecentlyUnlocked(modes.Get(mode.GameMode).Feature);
            Assert.True(unlocks.IsRecentlyUnlocked(GameFeature.Pinball));
            Assert.False(modes.IsAnyRecentlyActivated());
        });
    }

    [Fact]
    public void AnUpgradeCostsCardsAndSeedsAndShowsInTheStats()
    {
        using var game = OpenMenu(level: 5);
        var heroes = game.Service<SoldierManager>();
        game.Do(() =>
        {
            heroes.ForceUnlock(SoldierType.Carrot);
            game.Data.card.Get(SoldierType.Carrot).amount = heroes.GetCurrentUpgradeCost(SoldierType.Carrot).cardCost;
            game.Service<CurrencyManager>().Add(CurrencyType.SeedToken, 1000, default);
            game.Signals.Fire(new ShowCharacterInfoPopupSignal(heroes.GetInfo(SoldierType.Carrot)));
        });
        game.RunSeconds(0.5f);
        var row = game.Find<CharacterInfoPopup>().Object.Find<StatRow>();
        var before = heroes.GetStatCurrentValue(SoldierType.Carrot, StatType.Attack);
        Assert.Equal(LocalizedStat.Write(StatType.Attack, before), TextsOf(row)[^1]);
        var gain = TextsOf(row)[^2];
        Assert.StartsWith("+", gain);

        game.Click(LocalizationKey.upgrade);
        Assert.Equal(gain, TextsOf(row)[^2]); // it flies into the number
        game.RunSeconds(2);
        var after = heroes.GetStatCurrentValue(SoldierType.Carrot, StatType.Attack);
        Assert.True(after > before);
        Assert.Equal(LocalizedStat.Write(StatType.Attack, after), TextsOf(row)[^1]);
        Assert.Equal(0, game.Data.card.Get(SoldierType.Carrot).amount);
        Assert.True(game.Service<CurrencyManager>().Get(CurrencyType.SeedToken) < 1000);

        // The next one is too dear.
        game.Click(LocalizationKey.upgrade);
        game.RunSeconds(1);
        Assert.Equal(2, heroes.GetLevel(SoldierType.Carrot));

        static string[] TextsOf(StatRow row) => [.. row.Object.FindAll<Label>().Select(label => label.Text)];
    }

    /// <summary>The next level costs more, and he hasn't seen that.</summary>
    [Fact]
    public void WhoPressesUpgradeTwicePaysOnce()
    {
        using var game = OpenMenu(level: 5);
        var heroes = game.Service<SoldierManager>();
        game.Do(() =>
        {
            heroes.ForceUnlock(SoldierType.Carrot);
            game.Data.card.Get(SoldierType.Carrot).amount = 30;
            game.Service<CurrencyManager>().Save(CurrencyType.SeedToken, 5000);
            game.Signals.Fire(new ShowCharacterInfoPopupSignal(heroes.GetInfo(SoldierType.Carrot)));
        });
        game.RunSeconds(0.5f);

        game.Click(LocalizationKey.upgrade);
        game.RunSeconds(0.2f);
        game.Click(LocalizationKey.upgrade);
        Assert.Equal(2, heroes.GetLevel(SoldierType.Carrot));

        game.RunSeconds(0.2f);
        game.Click(LocalizationKey.upgrade); // he means it
        Assert.Equal(3, heroes.GetLevel(SoldierType.Carrot));

        // No offer of more seeds hides the new level from whoever goes on pressing.
        game.Do(() => game.Service<CurrencyManager>().Save(CurrencyType.SeedToken, 0));
        game.RunSeconds(0.5f);
        game.Click(LocalizationKey.upgrade);
        Assert.False(game.Find<ConversionPopup>().Shown);

        game.RunSeconds(2);
        game.Click(LocalizationKey.upgrade);
        Assert.True(game.Find<ConversionPopup>().Shown);
    }

    /// <summary>The page lies behind the popup in which all this happens.</summary>
    [Fact]
    public void TheCollectionKnowsWhoWasUpgradedOrBought()
    {
        using var game = OpenMenu(level: 5);
        game.Do(() =>
        {
            game.Service<SoldierManager>().ForceUnlock(SoldierType.Carrot);
            game.Data.card.Get(SoldierType.Carrot).amount = 7; // 3 for the first upgrade leave too few for the next one
            game.Service<CurrencyManager>().Add(CurrencyType.SeedToken, 1000, default);
            game.Service<CurrencyManager>().Add(CurrencyType.Gem, 1000, default);
            game.Find<TabsNavigator>().ShowTabContent(TabContentType.Troops);
        });
        game.RunSeconds(0.5f);

        game.Click(LocalizationKey.carrot_title);
        game.RunSeconds(0.5f);
        var menu = game.Find<TroopsSoldierMenuView>();
        var price = game.Service<SoldierManager>().GetCurrentUpgradeCost(SoldierType.Carrot).currencyCost.amount;
        Assert.Contains(menu.UpgradeButton.Object.FindAll<Label>(), label => label.IsActive && label.Text == $"{price}");
        game.Click(menu.UpgradeButton.Object);
        game.RunSeconds(0.5f);
        game.Click(game.Find<CharacterInfoPopup>().UpgradeButton.Object);
        Assert.Equal(2, game.Service<SoldierManager>().GetLevel(SoldierType.Carrot));
        Assert.False(menu.UpgradeButton.IsActive);

        game.Do(() => game.Signals.Fire(new ShowCharacterInfoPopupSignal(game.Service<SoldierManager>().GetInfo(SoldierType.Corn))));
        game.RunSeconds(0.5f);
        game.Click(LocalizationKey.unlock);
        game.RunSeconds(1);
        game.Click(LocalizationKey.buy);
        game.RunSeconds(1);
        var corn = game.Find<TroopsContentView>().Object.FindAll<TroopsSoldierView>().FindAll(card => card.Type == SoldierType.Corn);
        Assert.All(corn, card => Assert.False(card.Card.LockSign.Active));
    }

    /// <summary>Nobody has to open a card to learn whom he can buy, or whom his wild cards help.</summary>
    [Fact]
    public void CardsOfTheCollectionFollowGemsAndWildCards()
    {
        using var game = OpenMenu(level: 5);
        var (cards, gems) = (game.Service<CardManager>(), game.Service<CurrencyManager>());
        game.Do(() =>
        {
            game.Service<SoldierManager>().ForceUnlock(SoldierType.Carrot);
            game.Find<TabsNavigator>().ShowTabContent(TabContentType.Troops);
        });
        game.RunSeconds(0.5f);
        var page = game.Find<TroopsContentView>().Object.FindAll<TroopsSoldierView>();
        var (carrot, corn) = (page.Find(card => card.Type == SoldierType.Carrot), page.Find(card => card.Type == SoldierType.Corn));

        var price = corn.Object.FindAll<Label>().Find(label => label.IsActive && label.Text == "60");
        var tooDear = price.Style.Fill;
        game.Do(() => gems.Add(CurrencyType.Gem, 60, default));
        Assert.NotEqual(tooDear, price.Style.Fill);

        Assert.False(carrot.AddUniversalCardButton.IsActive);
        game.Do(() => cards.AddUniversal(CardType.Soldier, Rarity.Common, 1, default));
        game.Click(carrot.AddUniversalCardButton.Object);
        game.RunSeconds(0.5f);
        game.Click(game.Find<PopupUniversalConvert>().ApplyButton.Object);
        Assert.Equal((1, false), (cards.Get(SoldierType.Carrot), carrot.AddUniversalCardButton.IsActive));

        game.Do(() => game.Find<TabsNavigator>().ShowTabContent(TabContentType.Sprinklers));
        Assert.Contains(game.Find<SprinksContentView>().Object.FindAll<Label>(), label => label.IsActive && label.Text == "Level 26"); // Electric
    }

    [Fact]
    public void GemsBecomeTheSeedTokensThatAnUpgradeLacks()
    {
        using var game = OpenMenu(level: 5);
        var currencies = game.Service<CurrencyManager>();
        game.Do(() =>
        {
            currencies.Save(CurrencyType.SeedToken, 50);
            currencies.Save(CurrencyType.Gem, 15);
            game.Signals.Fire(new OpenConversionPopupSignal(2, requiredSeedToken: 200, Rarity.Common));
        });
        game.RunSeconds(0.5f);
        game.Click("20"); // gems for twice as much: too dear
        Assert.Equal((50, 15), (currencies.Get(CurrencyType.SeedToken), currencies.Get(CurrencyType.Gem)));

        game.Click(game.Find<NotEnoughGemPopup>().CloseButton);
        game.RunSeconds(0.5f);
        game.Click("11");
        game.RunSeconds(1);
        game.Click(LocalizationKey.tap_to_continue);
        game.RunSeconds(3);
        Assert.Equal((200, 4), (currencies.Get(CurrencyType.SeedToken), currencies.Get(CurrencyType.Gem)));
    }

    [Theory]
    [InlineData(10, 1.5f, 10, 15, 20, 22)]
    [InlineData(3, 0.1f, 10, 1, 20, 2)] // what a gem is worth
    [InlineData(12, 0.1f, 12, 1, 24, 2)]
    [InlineData(37, 0.1f, 37, 4, 74, 5)]
    public void MoreTokensCostMoreGemsButFewerForEach(
        float missing, float gemValue, float firstAmount, float firstCost, float secondAmount, float secondCost) =>
        Assert.Equal(
            [new(firstAmount, firstCost), new(secondAmount, secondCost)],
            ConversionOffer.GetOffers(missing, new() { SeedTokenGemValue = gemValue, SecondOfferDiscountRate = 0.25f }));

    [Fact]
    public void WildCardsFillUpWhatIsMissing()
    {
        using var game = OpenMenu(level: 5);
        var hero = game.Service<SoldierManager>().GetInfo(SoldierType.Tomato);
        var needed = game.Service<SoldierManager>().GetCurrentUpgradeCost(hero.type).cardCost;
        game.Data.card.GetUniversal(CardType.Soldier, hero.rarity).amount = 10;
        game.Do(() => game.Signals.Fire(new OpenUniversalCardPopupSignal(hero)));
        game.RunSeconds(0.5f);
        game.Click(game.Find<PopupUniversalConvert>().Object.FindAll<Label>().Find(label => label.Text == $"{needed}/10"));
        Assert.Equal(needed, game.Data.card.Get(hero.card).amount);
        Assert.Equal(10 - needed, game.Data.card.GetUniversal(CardType.Soldier, hero.rarity).amount);
    }

    [Fact]
    public void VictoriesLeadToSomethingNewOnTheField()
    {
        var settings = VictoryBarSettings.Read();
        var (from, to) = settings.datas.Zip(settings.datas.Skip(1)).MaxBy(pair => pair.Second.targetLevel - pair.First.targetLevel);
        Assert.Equal($"1/{to.targetLevel - from.targetLevel}", Win(from.targetLevel));
        Assert.Null(Win(settings.firstShowLevel - 1)); // too early
        Assert.Null(Win(settings.datas[^1].targetLevel)); // nothing new any more

        static string Win(int level)
        {
            using var game = new TestGame();
            game.Data.chapters.endlessLevelIndex = level;
            var bar = game.Find<VictoryProgressBar>();
            game.Do(bar.Show);
            game.RunSeconds(2);
            return bar.IsActive ? bar.Object.FindAll<Label>()[^1].Text : null;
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
        game.Open(MainMenuScene.Template());
        game.RunSeconds(1);
        return game;
    }
}
