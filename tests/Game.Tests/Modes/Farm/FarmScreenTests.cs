using System.Numerics;
using Sproutmere.Engine;
using Sproutmere.Farm;
using TobHelper;
using TobTutorial;

namespace Sproutmere.Tests;

public sealed class FarmScreenTests
{
    private const int Beetroot = 5;
    private const int Fields = 6;

    private static readonly Vector2 FirstBed = OnScreen(286, 664);
    private static readonly Vector2 SecondBed = OnScreen(794, 664);
    private static readonly Vector2 MiddleOfTray = OnScreen(600, 1806);

    [Fact]
    public void OneSwipeBringsInTheHarvestAndTheNextCropsArePlanted()
    {
        using var game = OpenFarm(minutes: 61);
        var harvested = new List<int>();
        game.Signals.Subscribe<FarmFieldHarvestedSignal>(signal => harvested.Add(signal.fieldIndex));
        Swipe(game, OnScreen(60, 1000), OnScreen(80, 1060)); // beside the fields
        game.RunSeconds(1);
        Assert.Empty(harvested);

        Swipe(game, FirstBed, SecondBed);
        game.RunSeconds(2);
        Assert.Equal([0, 1, 2, 3, 4, 5], harvested);
        Assert.Equal(FarmCyclePhase.Growing, game.Service<FarmFieldManager>().GetCycleState().phase);
    }

    [Fact]
    public void ATapPlantsTheNextCropsAtOnce()
    {
        using var game = OpenFarm(minutes: 61);
        Swipe(game, FirstBed, SecondBed);
        while (game.Find<FarmHarvestView>().IsOpen)
            game.RunFrames(1);
        Assert.Equal(FarmCyclePhase.AwaitingReplant, game.Service<FarmFieldManager>().GetCycleState().phase);
        game.Click(SecondBed);
        Assert.Equal(FarmCyclePhase.Growing, game.Service<FarmFieldManager>().GetCycleState().phase);
        game.Click(FirstBed);
        Assert.Equal(0, game.Find<FarmFieldGridView>().SelectedIndex); // while others haven't sprouted yet
    }

    /// <summary>Whatever was cut is in the crates, and the rest still stands on the fields.</summary>
    [Theory]
    [InlineData(0.05f)]
    [InlineData(0.2f)]
    [InlineData(0.5f)]
    [InlineData(1)]
    [InlineData(1.5f)]
    public void LeavingDuringTheHarvestLosesNothing(float seconds)
    {
        using var game = OpenFarm(minutes: 61);
        var all = GramsOf(game);
        Swipe(game, FirstBed, SecondBed);
        game.RunSeconds(seconds);
        game.Do(() => game.Find<FarmPopup>().Hide());
        game.RunSeconds(1);
        Assert.Equal(all, GramsOf(game));

        using var next = new TestGame(savedGame: game.Close());
        next.Open<FarmPopup>();
        Assert.Equal(all, GramsOf(next));
        if (next.Service<FarmFieldManager>().GetCycleState().phase == FarmCyclePhase.HarvestReady)
        {
            Swipe(next, FirstBed, SecondBed);
            next.RunSeconds(2);
        }

        Assert.Equal(all, next.Data.farm.inventory.Sum(stock => stock.weightGrams));
        Assert.Equal(Fields, next.Data.farm.fields.Count(field => field.plantId > 0));
    }

    [Fact]
    public void RewardsOfAPassThatHasEndedWaitUntilThePlayerLeavesTheFarm()
    {
        using var game = OpenFarm(minutes: 30);
        game.Do(() =>
        {
            game.Find<FarmPopup>().Hide();
            game.Service<FarmPassManager>().AddPoints(350);
        });
        game.RunSeconds(1);

        game.Data.farmPass.cycleStartDate = game.Loop.Clock.UtcNow.AddDays(-1000);
        game.Open<FarmPopup>();

        game.RunSeconds(1);

        Assert.IsType<FarmPopup>(game.Ask(() => PopupManager.Instance.Front));
        Assert.Contains(game.Data.rewards.pending, promise => promise.isKept);
    }

    /// <summary>Its button does the same.</summary>
    [Fact]
    public void ATapOnTheRewardOfAReadyStepTakesIt()
    {
        using var game = OpenFarm(minutes: 30);
        game.Do(() => game.Service<FarmPassManager>().AddPoints(game.Service<FarmPassManager>().GetXpThreshold(0)));
        var steps = game.Open<FarmSeasonPassPopup>().Object.FindAll<FarmSeasonPassItemView>().ToList(); // the first at the foot
        game.RunSeconds(1);
        game.Click(steps[^2].Object.Find<RewardCell>().Object.ScreenPoint); // not reached
        Assert.True(game.Service<FarmPassManager>().HasUnclaimedRewards());
        game.Click(steps[^1].Object.Find<RewardCell>().Object.ScreenPoint);
        Assert.False(game.Service<FarmPassManager>().HasUnclaimedRewards());
    }

    [Fact]
    public void ADoubleClickOnTheWayToTheFertilizerThrowsNone()
    {
        using var game = OpenFarm(minutes: 30);
        game.Click(MiddleOfTray);
        game.Click(MiddleOfTray);
        game.RunSeconds(2);
        Assert.True(game.Find<FarmFertilizeView>().IsOpen);
        Assert.Equal(100, game.Service<CurrencyManager>().Get(CurrencyType.Fertilizer));
    }

    [Theory]
    [InlineData(0.1f, false)]
    [InlineData(0.1f, true)]
    [InlineData(1, true)]
    public void FertilizerThatWasThrownArrivesOnceEvenIfThePlayerLeaves(float seconds, bool closesGame)
    {
        using var game = OpenFarm(minutes: 30);
        game.Click(FirstBed);
        game.Click(LocalizationKey.fertilize);
        game.RunSeconds(0.5f);
        game.Click(MiddleOfTray);
        game.Click(MiddleOfTray); // only shortens the flight of the first
        game.RunSeconds(seconds);
        AssertAfterLeaving(game, closesGame, data =>
        {
            Assert.Equal(1, data.farm.fields[0].investedFertilizer);
            Assert.Equal(99, data.currency.currencies.Find(currency => currency.type == CurrencyType.Fertilizer).amount);
        });
    }

    [Fact]
    public void WhoRunsOutOfFertilizerThrowsLessAndIsOnlyOfferedMoreAtTheEnd()
    {
        using var game = OpenFarm(minutes: 30);
        game.Do(() => game.Service<CurrencyManager>().Remove(CurrencyType.Fertilizer, 79, ResourceInfo.Undefined)); // 21 are left
        game.Click(FirstBed);
        game.Click(LocalizationKey.fertilize);
        game.RunSeconds(0.5f);
        game.Click("x1");
        game.Click("x5");
        foreach (var left in new[] { 11, 1, 0 })
        {
            game.Click(MiddleOfTray);
            game.RunSeconds(1);
            Assert.Equal(left, game.Service<CurrencyManager>().Get(CurrencyType.Fertilizer));
            Assert.Null(game.Loop.Scene.Find<NeedMoreFertilizerPopup>());
        }

        game.Click(MiddleOfTray);
        game.RunSeconds(0.5f);
        Assert.True(game.Loop.Scene.Find<NeedMoreFertilizerPopup>().Shown);
    }

    [Theory]
    [InlineData(0.1f, false)]
    [InlineData(0.1f, true)]
    [InlineData(3, true)]
    public void ABoostThatHasBegunComesOnceEvenIfThePlayerLeaves(float seconds, bool closesGame)
    {
        using var game = OpenFarm(minutes: 30);
        game.Click(LocalizationKey.free); // the sun
        game.RunSeconds(seconds);
        AssertAfterLeaving(game, closesGame, data =>
        {
            Assert.All(data.farm.fields, field => Assert.Equal(5, field.bonusFertilizer));
            Assert.Equal(1, data.farm.boosts.Find(FarmBoostType.Sun).freeUses);
        });
    }

    [Fact]
    public void WhoTapsToHurryTheSunDoesNotPayForTheNext()
    {
        using var game = OpenFarm(minutes: 30, data => data.currency.currencies.Add(new(CurrencyType.SkipIts, 5)));
        var sun = game.Find<FarmBoostButtonView>().Object.Find<RewardedAdButton>().ScreenPoint;
        for (var i = 0; i < 4; i++)
        {
            game.Click(sun);
            game.RunSeconds(0.2f);
        }

        Assert.All(game.Data.farm.fields, field => Assert.Equal(5, field.bonusFertilizer));
        Assert.Equal(5, game.Service<CurrencyManager>().Get(CurrencyType.SkipIts));
    }

    [Fact]
    public void ATapOnAHeavyCropDoesNotMeanTheBedBehind()
    {
        using var game = OpenFarm(minutes: 55, data => data.farm.fields =
            [.. Enumerable.Range(0, Fields).Select(_ => new FarmFieldSave { plantId = Beetroot, investedFertilizer = 30 })]);
        var beds = game.Find<FarmFieldGridView>();
        foreach (var bed in new[] { 0, 2 }) // one behind the other
        {
            game.Click(beds.GetPlantAnchor(bed).ScreenPoint + new Vector2(0, 200));
            Assert.Equal(bed, beds.SelectedIndex);
        }
    }

    /// <summary>Also where the same was harvested before, and much heavier.</summary>
    [Fact]
    public void TheSunShowsWhatEachYoungCropGains()
    {
        using var game = OpenFarm(minutes: 61, data => Plant(data, fertilizer: 50));
        Swipe(game, FirstBed, SecondBed);
        while (game.Find<FarmHarvestView>().IsOpen)
            game.RunFrames(1);
        Plant(game.Data, fertilizer: 0);
        game.Data.farm.cycleStartedAt = game.Loop.Clock.UtcNow;
        game.RunSeconds(2);

        game.Click(LocalizationKey.free);
        game.RunSeconds(1.5f);
        var gains = game.Find<FarmFieldGridView>().Object.FindAll<FadeText>().FindAll(gain => gain.IsActive);
        Assert.Equal(Fields, gains.Count);

        static void Plant(Data data, int fertilizer) =>
            data.farm.fields = [.. Enumerable.Range(0, Fields).Select(_ => new FarmFieldSave { plantId = Beetroot, investedFertilizer = fertilizer })];
    }

    [Fact]
    public void AnAdForABoostThatComesTooLateIsNotLost()
    {
        using var game = OpenFarm(minutes: 30);
        game.Data.farm.boosts.Get(FarmBoostType.Sun).freeUses = 1;
        game.RunSeconds(5); // the first ad takes its time
        game.Click(game.Find<FarmBoostButtonView>().Object.Find<RewardedAdButton>().Object);
        game.RunSeconds(1);
        game.Loop.Clock.Offset += TimeSpan.FromHours(1);
        game.RunSeconds(6);
        game.Click(LocalizationKey.claim);
        game.RunSeconds(1);
        Assert.Equal(1, game.Service<FarmBoostManager>().GetState(FarmBoostType.Sun).remainingFree);
        Assert.All(game.Data.farm.fields, field => Assert.Equal(0, field.bonusFertilizer));
    }

    [Theory]
    [InlineData(0.1f, false)]
    [InlineData(1, false)]
    [InlineData(1, true)]
    [InlineData(2.3f, true)]
    [InlineData(4, true)]
    public void WhatIsThrownToAnAnimalIsEatenOnceEvenIfThePlayerLeaves(float seconds, bool closesGame)
    {
        using var game = OpenFarm(minutes: 30, data => data.farm.GetInventory(Beetroot).weightGrams = 2500);
        game.Click(LocalizationKey.crates);
        game.RunSeconds(0.5f);
        game.Click(game.Find<FarmFeedPopup>().Object.FindAll<FarmFeedItemView>()[Beetroot - 1].Object.Find<BaseButton>().Object);
        game.RunSeconds(seconds);
        AssertAfterLeaving(game, closesGame, data =>
        {
            Assert.Equal((2500, 1), (data.farm.creature.fedWeightGrams, data.farm.creature.animalIndex));
            Assert.Equal(0, data.farm.GetInventory(Beetroot).weightGrams);
        });
    }

    [Fact]
    public void ATapEndsTheMealAndTheNextOneCanBegin()
    {
        using var game = OpenFarm(minutes: 30, data =>
            data.farm.GetInventory(Beetroot).weightGrams = data.farm.GetInventory(1).weightGrams = 1000);
        game.Click(LocalizationKey.crates);
        game.RunSeconds(0.5f);
        var crates = game.Find<FarmFeedPopup>().Object.FindAll<FarmFeedItemView>();
        game.Click(crates[0].Object.Find<BaseButton>().Object);
        game.Click(OnScreen(540, 500)); // the animal
        Assert.Equal(1000, game.Data.farm.creature.fedWeightGrams);
        game.Click(crates[Beetroot - 1].Object.Find<BaseButton>().Object);
        game.RunSeconds(3);
        Assert.Equal((2000, 2), (game.Data.farm.creature.fedWeightGrams, game.Data.farm.creature.animalIndex));
    }

    [Fact]
    public void TheHarvestBeginsByItselfButNotBehindThePlayersBack()
    {
        using var game = OpenFarm(minutes: 59);
        game.Click(LocalizationKey.crates);
        game.RunSeconds(0.5f);
        game.Loop.Clock.Offset += TimeSpan.FromMinutes(2);
        game.RunSeconds(1.5f);
        Assert.False(game.Find<FarmHarvestView>().IsOpen);
        game.Do(() => game.Find<FarmFeedPopup>().Hide());
        game.RunSeconds(0.5f);
        Assert.True(game.Find<FarmHarvestView>().IsOpen);
    }

    [Theory]
    [InlineData(30)]
    [InlineData(61)] // the harvest comes first
    public void TheFirstVisitIsExplainedAndCanBeReadAgainLater(int minutes)
    {
        using var game = new TestGame(data => data.tutorial.areLessonsOff = false);
        game.Do(() =>
        {
            while (!game.Service<FeatureUnlockManager>().IsUnlocked(GameFeature.Farm))
                game.Service<ChapterManager>().ProgressNextLevel();
        });
        game.Open(MainMenuScene.Template());
        game.Data.farm.cycleStartedAt = game.Loop.Clock.UtcNow.AddMinutes(-minutes);
        game.Do(() => game.Loop.Scene.Popup<FarmPopup>().Show());
        game.RunSeconds(1.5f);
        var panel = game.Find<TutorialPanel>();
        if (minutes > 60)
        {
            Assert.Null(panel.BubbleText);
            Swipe(game, FirstBed, SecondBed);
            game.RunSeconds(3);
        }

        Assert.Null(game.FindWords(LocalizationKey.farm_help));
        for (var step = 0; step < 3; step++)
        {
            Assert.NotNull(panel.BubbleText);
            game.Click(FirstBed);
            game.RunSeconds(0.5f);
        }

        Assert.Null(panel.BubbleText);
        game.Click(OnScreen(1006, 78));
        game.RunSeconds(0.5f);
        Assert.NotNull(game.FindWords(LocalizationKey.farm_help));
    }

    private static Vector2 OnScreen(float x, float y) => new(x, Screen.Height - y);

    private static TestGame OpenFarm(int minutes, Action<Data> prepare = null)
    {
        var game = new TestGame(data =>
        {
            data.featureUnlock.Get(GameFeature.Farm).isUnlocked = true;
            prepare?.Invoke(data);
        });
        game.Data.farm.cycleStartedAt = game.Loop.Clock.UtcNow.AddMinutes(-minutes);
        game.Open<FarmPopup>();
        return game;
    }

    private static void Swipe(TestGame game, Vector2 from, Vector2 to)
    {
        game.Loop.Input.MovePointer(from);
        game.Loop.Input.Press();
        game.RunFrames(1);
        game.Loop.Input.MovePointer(to);
        game.RunFrames(1);
        game.Loop.Input.Release();
        game.RunFrames(1);
    }

    /// <summary>The harvest, in the crates and still on the fields.</summary>
    private static long GramsOf(TestGame game)
    {
        var fields = game.Service<FarmFieldManager>();
        return game.Data.farm.inventory.Sum(stock => stock.weightGrams)
            + Enumerable.Range(0, fields.FieldCount).Select(fields.GetFieldState)
                .Where(field => field.isHarvestReady).Sum(field => FarmWeightCurve.ToGrams(field.weight));
    }

    private static void AssertAfterLeaving(TestGame game, bool closesGame, Action<Data> assert)
    {
        if (closesGame)
        {
            using var next = new TestGame(savedGame: game.Close());
            assert(next.Data);
            return;
        }

        game.Do(() => PopupManager.Instance.CloseAllPopups());
        game.RunSeconds(1);
        assert(game.Data);
        game.RunSeconds(3);
        assert(game.Data);
    }
}
