using System.Numerics;
using Sproutmere.Engine;
using Core;
using Sproutmere.Farm;
using Sproutmere.Pinball;
using Sproutmere.Workbench;
using TobHelper;
using TobTutorial;

namespace Sproutmere.Tests;

public sealed class LessonTests
{
    private static readonly string[] FirstLessons = ["FirstPlants", "FirstMerge", "Sparks", "MenuHeroes", "MenuDeck", "FirstBlocker", "MenuShop"];

    [Fact]
    public void NewcomersFindTheirWayToLevelFourWithoutALoss()
    {
        using var game = Newcomer.Open();
        var losses = 0;
        game.Signals.Subscribe<StageEndedSignal>(signal => losses += signal.win ? 0 : 1);

        new Newcomer(game).Reach(4);

        Assert.Equal(0, losses);
        Assert.Equal(FirstLessons, Learnt(game));
        Assert.True(game.Service<DeckManager>().IsActiveOnDeck(SoldierType.Broccoli));
    }

    /// <summary>They drag, turn the wheel, press Escape and anything else between the steps. "workbench newcomers" plays many more.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void NobodyGetsStuckInTheLessonsWhateverHeDoes(int seed)
    {
        using var newcomer = new RestlessNewcomer(seed);
        var stuck = newcomer.Play(new SortedDictionary<int, int> { [1] = 9, [2] = 0, [6] = 1, [8] = 1 });
        Assert.True(stuck == null, Json.Write(stuck));
    }

    [Fact]
    public void LessonsGoOnWhereverThePlayerQuits()
    {
        var quits = new HashSet<(int LessonsLearnt, int Step)>();
        var game = Newcomer.Open();
        while (game.Service<ChapterManager>().EndlessLevelIndex < 4)
        {
            var (step, isNew) = (0, false);
            game.Signals.Subscribe<GameStateSignal>(_ => step = 0);
            game.Signals.Subscribe<WaveStateSignal>(_ => step = 0);
            game.Signals.Subscribe<TutorialStepStartedSignal>(_ => isNew |= quits.Add((Learnt(game).Count(), ++step)));
            new Newcomer(game).Reach(4, until: () => isNew);
            if (!isNew)
                break;

            var saved = game.Close();
            game.Dispose();
            game = Newcomer.Open(saved);
        }

        Assert.Equal(FirstLessons, Learnt(game));
        Assert.Equal(22, quits.Count);
        game.Dispose();
    }

    /// <summary>In the first fight, so that he plants once more, alone and where he likes, and before he opens his first pack.</summary>
    [Theory]
    [InlineData(3)]
    [InlineData(1)] // he merges it with a card
    public void WhoQuitsBetweenTwoLessonsMissesNone(int plants)
    {
        var (game, heard, isFighting) = (Newcomer.Open(), new HashSet<string>(), false);
        game.Signals.Subscribe<WaveStateSignal>(signal => isFighting = signal.state == WaveState.Playing);
        new Newcomer(game).Reach(2, until: () => isFighting);

        Reopen();
        var player = new ScriptedPlayer(game);
        player.Start();
        var (offer, farm) = (game.Find<PlaceableSelectionPopup>(), game.Service<StageManager>().ActiveStage.SlotsManagers[0]);
        player.Drag(offer.GetView(0), farm.GetSprinklerSlot(0));
        for (var card = 1; card <= plants; card++)
            player.Drag(offer.GetView(card), farm.GetPlantSlot(RingType.Inner, 4 + card)); // as close to the enemies as he can
        for (; player.CanPrepare; game.RunSeconds(1)) // he may be told first that cards are left
            game.Click(LocalizationKey.fight);
        new Newcomer(game).Reach(2, until: () => game.Loop.Scene.Find<ChestPopup>() is { Shown: true });

        Reopen();
        new Newcomer(game).Reach(3);
        Assert.Equal(FirstLessons.Except(["MenuShop"]), Learnt(game));
        Assert.Contains(Say(game, LocalizationKey.merge_plants_tutorial).Single(), heard);
        game.Dispose();

        void Reopen()
        {
            var saved = game.Close();
            game.Dispose();
            game = Newcomer.Open(saved);
            game.Signals.Subscribe<TutorialStepStartedSignal>(_ => heard.Add(game.Loop.Scene.Find<TutorialPanel>().BubbleText));
        }
    }

    public static TheoryData<int, string> LaterLessons =>
    [
        (HammerSettings.Read().unlockLevel, "Hammer"),
        (ShovelSettings.Read().unlockLevel, "Shovel"),
        .. SlotTutorialSettings.Read().datas.Take(3).Select(mechanic => (mechanic.targetLevel, $"Mechanic{mechanic.targetLevel}")),
    ];

    [Theory]
    [MemberData(nameof(LaterLessons))]
    public void LaterLevelsExplainWhatIsNew(int level, string lesson)
    {
        using var game = Newcomer.Open();
        game.Reach(level);

        new Newcomer(game).Reach(level + 1, until: () => game.Service<StageManager>().ActiveStage?.WaveIndex == 2);

        Assert.Contains(lesson, Learnt(game));
    }

    /// <summary>The merge that sends the first sparks often brings a new level and its perks, which cover everything.</summary>
    [Fact]
    public void TheRuleOfSparksStaysUntilItWasRead()
    {
        using var game = new SilentGame();
        game.Reach(12);
        var player = new ScriptedPlayer(game);
        player.Start();
        player.PlaceOffer();
        game.Data.tutorial.areLessonsOff = false;
        var slot = game.Service<StageManager>().ActiveStage.SlotsManagers[0].GetPlants()[0].Slot;
        for (var merge = 0; merge < 3; merge++)
            game.Do(() => slot.TryMerge(slot.SlottedPlaceable.Settings, withNeighbors: true));
        game.RunSeconds(1);
        Assert.False(game.Find<LevelUpView>().Shown); // the sparks are still to be seen
        game.RunSeconds(3);
        Assert.True(game.Find<PerkSelectionPopup>().Shown);
        var guide = game.Find<TutorialPanel>();
        Assert.Null(guide.BubbleText);

        for (var wait = 0; wait < 300 && guide.BubbleText == null; wait++)
            player.Wait(0.1f); // he chooses a perk
        Assert.StartsWith("Merged to level\u00A03", guide.BubbleText);
        player.Click(guide.TapPoint); // he was about to do something else
        Assert.False(guide.WaitsForTap);
        game.RunSeconds(2);
        Assert.Empty(Learnt(game));

        player.Click(game.Find<PlaceableSelectionPopup>().FightButton.ScreenPoint);
        game.RunSeconds(0.5f);
        Assert.Equal(["Sparks"], Learnt(game));
        Assert.True(player.CanPrepare); // the tap has only gone on
    }

    [Fact]
    public void TheGuideStaysInSightBetweenTwoSteps()
    {
        using var game = new SilentGame();
        game.OpenMenu();
        var panel = game.Find<TutorialPanel>();
        TutorialStep[] steps = [new() { Text = LocalizationKey.play }, new() { Text = LocalizationKey.fight }, new() { Text = LocalizationKey.back }];
        game.Do(() => Teach().Forget());
        game.RunSeconds(1);

        game.Do(steps[0].CompleteStep);

        for (var frame = 0; frame < 5; frame++)
        {
            game.RunFrames(1);
            Assert.True(panel.Object.Find<Rig>().IsActive);
        }

        Assert.Equal("FIGHT", panel.BubbleText, ignoreCase: true);
        game.Do(game.Find<SettingsPopup>().Show);
        game.Do(steps[1].CompleteStep);
        game.RunFrames(1);
        Assert.False(panel.Object.Find<Rig>().IsActive); // his old words don't lie over the window
        game.RunFrames(1);
        Assert.Equal("BACK", panel.BubbleText, ignoreCase: true);

        game.Do(steps[2].CompleteStep);
        game.RunFrames(3);
        Assert.False(panel.Object.Find<Rig>().IsActive);

        async Task Teach()
        {
            foreach (var step in steps)
                await step.Play(panel, 0.5f, () => false, () => { });
        }
    }

    [Fact]
    public void NobodyPaysForAPlotThatStaysDry()
    {
        using var game = Newcomer.Open();
        var pipes = 0;
        game.Signals.Subscribe<BlockerUnlockedSignal>(signal => pipes = signal.blocker.Slot.SlotsManager.GetSprinklerSlot(0).PipeCount);

        new Newcomer(game).Reach(3, until: () => pipes > 0);

        Assert.Equal(2, pipes);
    }

    /// <summary>Somebody who does what the guide shows, looks at what has opened, and upgrades his heroes.</summary>
    [Fact]
    public void UntilRunesOpenEachLessonIsTaughtOnceAndNeverOverOtherNews()
    {
        var lastLevel = new FeatureUnlockRepository().Get(GameFeature.Runes).unlockAtLevel;
        var (taught, learnt, savedGame) = (new List<string>(), new HashSet<string>(), (string)null);
        for (var level = 1; level <= lastLevel; level++)
        {
            using var game = Newcomer.Open(savedGame);
            game.Signals.Subscribe<TutorialStepStartedSignal>(_ =>
            {
                Assert.IsNotType<PopupUnlockFeature>(PopupManager.Instance.Front);
                Assert.IsNotType<PopupRewardsClaimed>(PopupManager.Instance.Front);
                Assert.False(PopupManager.Instance.Front is LimitedOfferPopup or StepsPopup);
                if (game.Loop.Scene.Find<TutorialPanel>().BubbleText is { } text)
                    taught.Add(text);
            });
            if (level > FirstLessons.Length)
                LookAround();
            new Newcomer(game).Reach(level + 1);
            learnt = [.. Learnt(game)];
            savedGame = game.Close();

            void LookAround()
            {
                ReadNews(game);
                VisitNew(GameFeature.Artifacts, () =>
                {
                    Show(game, TabContentType.Artifacts);
                    game.Click(LocalizationKey.artifact_section_title);
                });
                VisitNew(GameFeature.Farm, () => game.Open<FarmPopup>());
                VisitNew(GameFeature.Runes, () => Show(game, TabContentType.Runes));
                game.Do(() =>
                {
                    var heroes = game.Service<SoldierManager>();
                    while (heroes.GetUnlockeds().Any(hero => heroes.Upgrade(hero, "", out _))) { }
                });
            }

            void VisitNew(GameFeature feature, Action visit)
            {
                if (level != game.Service<FeatureUnlockManager>().GetUnlockLevel(feature))
                    return;

                visit();
                new Newcomer(game).FinishLesson();
                ReadNews(game);
            }
        }

        Assert.Equal(taught.Distinct(), taught);
        Assert.Superset((HashSet<string>)[.. FirstLessons, "Hammer", "Shovel", "Mechanic9", "Artifacts", "FarmGarden", "Runes"], learnt);
    }

    /// <summary>Gold that has become coins never closes again under the next merge.</summary>
    [Theory]
    [InlineData(5)]
    [InlineData(13)]
    [InlineData(20)]
    public void APageShowsMergesOpenABlockerFromItsFirstStateToItsLast(int level)
    {
        using var game = new TestGame();
        game.WinFirstLevel();
        game.Open(SceneList.Template(Scenes.MainMenu));
        var content = SlotTutorialSettings.Read().Find(level);
        game.Do(() => game.Find<TutorialPanel>().ShowFullScreenTutorial(content));
        var images = game.Find<TutorialPage>().Object.FindAll<Image>().ToArray();
        var hand = images.Single(image => image.Picture == Art.Get("icons/tutorial/hand"));
        var states = content.pictures.Select(Art.Get).ToList();
        var blocker = images.Where(image => states.Contains(image.Picture)).MaxBy(image => ((UiRect)image.Transform).SizeDelta.X);

        var merged = new List<int>();
        for (var wasCarried = false; merged.Count < 5; wasCarried = hand.IsActive)
        {
            game.RunSeconds(0.1f);
            if (hand.IsActive && !wasCarried)
                merged.Add(states.IndexOf(blocker.Picture));
        }

        Assert.Equal(Enumerable.Range(0, 5).Select(merge => merge % (states.Count - 1)), merged);
    }

    [Fact]
    public void LessonsWaitWhileTheGameIsPaused()
    {
        using var game = Newcomer.Open();
        var newcomer = new Newcomer(game);
        newcomer.Reach(2, until: () => game.Loop.Scene.Find<TutorialPanel>() is { Hand.IsShown: true, BubbleText: null });
        var guide = game.Loop.Scene.Find<TutorialPanel>();

        game.Click(game.Loop.Scene.Find<SettingsButton>().Object);
        game.RunSeconds(1);
        Assert.False(guide.Hand.IsShown);

        game.Click(game.Loop.Scene.Find<SettingsPopup>().CloseButton.Object);
        game.RunSeconds(1);
        Assert.True(guide.Hand.IsShown);
        newcomer.Reach(2);
    }

    [Theory]
    [InlineData(GameMode.Default)]
    [InlineData(GameMode.Endless)]
    public void ALessonOfABattleGoesOnWhateverOpensBetweenItsSteps(GameMode mode)
    {
        using var game = Newcomer.Open();
        if (mode == GameMode.Default)
            new Newcomer(game).Reach(2, until: () => game.Find<TutorialPanel>().IsTaken);
        else
        {
            game.Reach(mode, stage: 1);
            new ScriptedPlayer(game).Start(mode, stage: 1);
        }

        game.Signals.Subscribe<TutorialStepCompletedSignal>(_ => game.Find<SettingsPopup>().Show());
        game.RunSeconds(1);

        new Newcomer(game).FinishLesson();

        Assert.Equal([mode == GameMode.Default ? "FirstPlants" : "EndlessMode"], Learnt(game));
    }

    /// <summary>While a lesson begins, Escape leads nowhere: the popup would be gone when the guide gives or shows something in it.</summary>
    [Theory]
    [InlineData(0.05f)]
    [InlineData(0.3f)]
    public void EscapeDoesNotLeadOutOfALessonThatBegins(float seconds)
    {
        using var game = VisitMenu();
        var farm = game.Find<FarmPopup>();
        game.Do(farm.Show);
        game.RunSeconds(seconds);
        game.Do(() => game.Loop.Back.GoBack());
        game.RunSeconds(1);
        Assert.True(farm.Shown);
        new Newcomer(game).FinishLesson();
        game.Do(farm.Hide);

        Show(game, TabContentType.Artifacts);
        game.Click(LocalizationKey.artifact_section_title);
        game.RunSeconds(seconds);
        game.Do(() => game.Loop.Back.GoBack());
        new Newcomer(game).FinishLesson();

        Assert.Equal(["FarmGarden", "Artifacts"], Learnt(game));
        Assert.Equal((1, 0), (game.Data.artifacts.totalPullCount, game.Service<CurrencyManager>().Get(CurrencyType.ArtifactKey)));
    }

    [Fact]
    public void WhoLeavesTheFarmInItsLessonHearsTheRestAtHisNextVisits()
    {
        using var game = VisitMenu();
        var farm = game.Find<FarmPopup>();
        var heard = new List<string>();
        for (var visit = 0; visit < 4; visit++)
        {
            game.Do(farm.Show);
            game.RunSeconds(1.5f);
            heard.Add(game.Find<TutorialPanel>().BubbleText);
            Assert.Equal(visit == 3, Learnt(game).Any());
            game.Do(() => game.Loop.Back.GoBack());
            game.RunFrames(2);
            for (var frame = 0; frame < 60; frame++)
            {
                game.RunFrames(1);
                Assert.False(game.Find<TutorialPanel>().Object.Find<Rig>().IsActive); // he has gone with the farm
            }

            Assert.False(farm.Shown);
        }

        Assert.Equal(
            [.. Say(game, LocalizationKey.farm_welcome_tutorial, LocalizationKey.farm_fertilize_tutorial, LocalizationKey.farm_feed_tutorial), null], heard);
    }

    /// <summary>He only hears again what he was asked to do and hasn't done.</summary>
    [Fact]
    public void WhoLeavesTheBarnInItsLessonGoesOnAtHisNextVisit()
    {
        var (heard, savedGame) = (new List<string>(), (string)null);
        for (var visit = 0; visit < 4; visit++)
        {
            using var game = Enter();
            var last = heard.Count + 2;
            game.Signals.Subscribe<TutorialStepStartedSignal>(_ => heard.Add(game.Loop.Scene.Find<TutorialPanel>().BubbleText));
            game.RunSeconds(15); // the balls of the last visit land
            new Newcomer(game).FinishLesson(until: () => heard.Count >= last);
            savedGame = game.Close();
        }

        using var next = Enter();
        Assert.Equal([PinballInfoButton.TutorialChainId], Learnt(next));
        Assert.Equal(
            Say(next, LocalizationKey.pinball_welcome_tutorial, LocalizationKey.launch_info, LocalizationKey.pinball_score_tutorial, LocalizationKey.pinball_multiplier_tutorial),
            heard.Distinct());
        Assert.Single(heard, heard[0]);

        SilentGame Enter()
        {
            var game = new SilentGame(data => data.tutorial.areLessonsOff = false, savedGame);
            game.Open(PinballScene.Entry.Template());
            return game;
        }
    }

    [Fact]
    public void WhoLeavesThePathIsLedBack()
    {
        using var game = Newcomer.Open();
        game.Data.tutorial.areLessonsOff = true;
        new Newcomer(game).Reach(2);
        game.Data.tutorial.areLessonsOff = false;
        game.Loop.Open(SceneList.Template(Scenes.MainMenu));
        var newcomer = new Newcomer(game);
        newcomer.Reach(3, until: () => game.Loop.Scene.Find<CharacterInfoPopup>() is { Shown: true });

        game.Do(() => PopupManager.Instance.CloseAllPopups());
        newcomer.Reach(3, until: () => Learnt(game).Any());

        Assert.Equal(["MenuHeroes"], Learnt(game));
        Assert.Contains(game.Service<SoldierManager>().GetUnlockeds(), hero => game.Service<SoldierManager>().GetLevel(hero) == 2);
    }

    /// <summary>A list that was dragged or turned away hides the card that the lesson asks for; so do another class and another page.</summary>
    [Theory]
    [InlineData("drag")]
    [InlineData("class")]
    [InlineData("page")]
    public void ALessonBringsBackWhatThePlayerHasMovedAway(string way)
    {
        using var game = Newcomer.Open();
        game.Data.tutorial.areLessonsOff = true;
        new Newcomer(game).Reach(2);
        game.Data.tutorial.areLessonsOff = false;
        game.Loop.Open(SceneList.Template(Scenes.MainMenu));
        var newcomer = new Newcomer(game);
        newcomer.Reach(3, until: () => game.Loop.Scene.Find<TroopsContentView>() is { IsActive: true });

        game.Do(() =>
        {
            var page = game.Find<TroopsContentView>().Object;
            if (way == "drag")
                page.Find<ScrollView>().NormalizedPosition = Vector2.Zero;
            else if (way == "class")
                page.FindAll<Image>().First(image => image.Picture == Art.Get("icons/class/support-badge")).Object.FindAbove<BaseButton>().Click();
            else
                game.Service<TabsNavigator>().ShowTabContent(TabContentType.Sprinklers);
        });
        newcomer.Reach(3, until: () => Learnt(game).Any());

        Assert.Equal(["MenuHeroes"], Learnt(game));
    }

    /// <summary>How to use the last free place of the deck, which a hero out of a pack takes before the lesson begins.</summary>
    [Fact]
    public void ALessonThatComesTooLateLeavesTheScreenFree()
    {
        using var game = new SilentGame(data =>
        {
            data.tutorial.areLessonsOff = false;
            data.chapters = new() { endlessChapterIndex = 2, currentChapterIndex = 1, endlessLevelIndex = 4 };
            data.soldier.unlockeds = [SoldierType.Tomato, SoldierType.Carrot, SoldierType.Corn, SoldierType.Mushroom, SoldierType.Broccoli];
            data.deck.soldierSlots = [.. data.soldier.unlockeds.Select((hero, i) => new DeckSlot { index = i, unlocked = true, type = i < 4 ? (int)hero : -1 })];
        });
        game.Loop.Open(SceneList.Template(Scenes.MainMenu));
        game.RunSeconds(0.3f);
        game.Do(() => game.Service<SoldierManager>().Unlock(SoldierType.Garlic, default, out _));
        game.RunSeconds(3);
        game.Do(() => PopupManager.Instance.CloseAllPopups());
        game.RunSeconds(3);

        game.Click(game.Service<TabsNavigator>().FindTab(TabContentType.Deck));
        Assert.True(game.Find<DeckContentView>().IsActive);
    }

    [Fact]
    public void WildCardsAreExplainedOnceTheyAreOfUse()
    {
        using var game = VisitMenu();
        var (cards, rarity) = (game.Service<CardManager>(), game.Service<SoldierManager>().GetInfo(SoldierType.Tomato).rarity);
        game.Do(() => cards.AddUniversal(CardType.Soldier, Rarity.Mythical, 3, ResourceInfo.Undefined)); // for nobody yet
        game.RunSeconds(1);
        Assert.False(game.Loop.Scene.Find<TutorialPanel>().IsTaken);

        game.Do(() => cards.AddUniversal(CardType.Soldier, rarity, 20, ResourceInfo.Undefined)); // more than one hero needs
        game.RunSeconds(1);
        new Newcomer(game).FinishLesson();

        Assert.Equal(["WildCards"], Learnt(game));
        Assert.InRange(cards.GetUniversal(CardType.Soldier, rarity), 1, 19);
    }

    [Theory]
    [InlineData(false, 15)]
    [InlineData(true, 40)] // the fight goes on until there are new ones
    public void TheFirstEndlessMatchWaitsUntilSomethingCanGrow(bool losesCoins, int seconds)
    {
        using var game = Newcomer.Open();
        game.Reach(GameMode.Endless, stage: 1);
        new ScriptedPlayer(game).Start(GameMode.Endless, stage: 1);
        game.RunSeconds(1);
        var match = (EndlessMatchController)game.Service<StageManager>().ActiveStage;
        if (losesCoins)
        {
            new Newcomer(game).FinishLesson(until: () => match.IsFighting && game.Find<TutorialPanel>().Hand.IsShown);
            game.Do(() => game.Service<CurrencyManager>().Save(CurrencyType.Coin, 0));
        }

        new Newcomer(game).FinishLesson();
        Assert.Equal(["EndlessMode"], Learnt(game));
        Assert.Single(match.SlotsManagers[0].Plants);
        Assert.True(match.SlotsManagers[0].HasWater(RingType.Inner));
        using var _ = game.Loop.Enter();
        Assert.InRange(match.RemainingTime, match.Settings.timeToSurvive - seconds, match.Settings.timeToSurvive);
    }

    [Fact]
    public void AHeroIsPickedEvenInTheFrameInWhichTheLessonWouldPointAtHim()
    {
        using var game = Newcomer.Open();
        game.Reach(GameMode.Endless, stage: 1);
        new ScriptedPlayer(game).Start(GameMode.Endless, stage: 1);
        var cards = game.Find<EndlessDraftController>().Views;
        new Newcomer(game).FinishLesson(until: () => cards[0].Object.ScreenBox.Size.X > 0 && game.Find<TutorialPanel>().BubbleText == null);
        while (!cards.Any(card => card.CanBePicked))
            game.RunFrames(1);
        game.Loop.Input.MovePointer(cards.First(card => card.CanBePicked).ScreenPoint);
        game.Loop.Input.Press();
        while (!cards.All(card => card.CanBePicked))
            game.RunFrames(1);
        game.Loop.Input.Release();

        new Newcomer(game).FinishLesson();
        Assert.Equal(["EndlessMode"], Learnt(game));
    }

    /// <summary>The first free chest, and the first key for the artifacts.</summary>
    [Fact]
    public void WhoeverQuitsInTheMiddleOfALessonGetsItsGiftsOnce() => Parallel.For(0, 24, moment =>
    {
        using var first = Visit();
        var seconds = moment * 0.5f;
        new Newcomer(first).FinishLesson(until: () => (seconds -= 0.3f) < 0);

        using var game = Visit(first.Close());
        new Newcomer(game).FinishLesson();
        Assert.Equal(RuneChestsRepository.OfTheGame.Chests[0].freeBatchSize, game.Data.items.saves.Count);
        Assert.Single(game.Data.runes.slots, slot => slot.runeId != null);

        Show(game, TabContentType.Artifacts);
        game.Click(LocalizationKey.artifact_section_title);
        new Newcomer(game).FinishLesson(until: () => (seconds += 0.3f) > moment * 0.2f);
        using var last = Visit(game.Close());
        Show(last, TabContentType.Artifacts);
        last.Click(LocalizationKey.artifact_section_title);
        new Newcomer(last).FinishLesson();
        Assert.Equal((1, 0), (last.Data.artifacts.totalPullCount, last.Service<CurrencyManager>().Get(CurrencyType.ArtifactKey)));
        Assert.Equal(["Runes", "Artifacts"], Learnt(last));

        static SilentGame Visit(string savedGame = null)
        {
            var game = VisitMenu(savedGame);
            Show(game, TabContentType.Runes);
            return game;
        }
    });

    [Fact]
    public void WhoHasDugForArtifactsGetsNoOtherKeyForTheFirstDig()
    {
        using var game = VisitMenu();
        game.Data.artifacts.totalPullCount = 1; // in the shop, after the lesson had been broken off
        Show(game, TabContentType.Artifacts);
        game.Click(LocalizationKey.artifact_section_title);
        game.RunSeconds(3);
        Assert.False(game.Find<ArtifactPullPopup>().Key.IsActive);
    }

    /// <summary>After some levels, all news having been read.</summary>
    private static SilentGame VisitMenu(string savedGame = null)
    {
        var game = new SilentGame(data =>
        {
            data.tutorial.areLessonsOff = false;
            data.chapters = new() { endlessChapterIndex = 5, currentChapterIndex = 4, endlessLevelIndex = 13 };
            data.soldier.Unlock(SoldierType.Tomato);
        }, savedGame);
        game.Loop.Open(SceneList.Template(Scenes.MainMenu));
        ReadNews(game);
        return game;
    }

    private static void Show(SilentGame game, TabContentType page)
    {
        game.Do(() => game.Service<TabsNavigator>().ShowTabContent(page));
        game.RunSeconds(0.5f);
    }

    private static void ReadNews(SilentGame game)
    {
        var isQuiet = false;
        while (!isQuiet)
        {
            game.RunSeconds(2);
            game.Do(() =>
            {
                isQuiet = !PopupManager.Instance.HasOpenPopups;
                PopupManager.Instance.CloseAllPopups();
            });
        }
    }

    private static IEnumerable<string> Say(SilentGame game, params LocalizationKey[] sentences) =>
        sentences.Select(sentence => game.Ask(() => LocalizationService.Get(sentence)));

    private static IEnumerable<string> Learnt(SilentGame game) =>
        game.Data.tutorial.tutorialSaves.Where(lesson => lesson.IsComplete).Select(lesson => lesson.chainID);
}
