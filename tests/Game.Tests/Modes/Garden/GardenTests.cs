using System.Numerics;
using Sproutmere.Engine;
using Sproutmere.Garden;
using Sproutmere.Workbench;
using TobHelper;

namespace Sproutmere.Tests;

/// <summary>Visits to the garden, as a player pays them.</summary>
public sealed class GardenTests
{
    private static readonly GardenSettings Rules = GardenSettings.Read();
    private static readonly DateTime Morning = new(2025, 3, 7, 8, 0, 0, DateTimeKind.Utc);

    private static int FirstLevel => Rules.Vases.GetVaseData(VaseIndex.First).requiredLevel;
    private static PlantRepositoryData CommonPlant => Rules.Plants.GetData(Rarity.Common);
    private static PlantRepositoryData RarePlant => Rules.Plants.GetData(Rarity.Rare);

    [Fact]
    public void TheFirstVisitLeadsFromTheSeedToTheCards()
    {
        using var game = Enter(FirstLevel, hasLessons: true);
        game.RunSeconds(6); // the lock of the first vase springs open
        new Newcomer(game).FinishLesson();
        game.RunSeconds(1);
        game.Click(LocalizationKey.tap_to_continue);
        game.RunSeconds(5);

        Assert.False(game.Service<GardenTutorialService>().IsGardenTutorialActive);
        Assert.True(Slot(game, 1).IsReadyToPlant);
        Assert.True(game.Data.card.Get(SoldierType.Tomato).amount > CommonPlant.gainCardAmount); // thanks for its care
        Assert.Equal((Rules.Seeds.TotalCapacity, 0), (game.Data.garden.seed.currentSeed, game.Data.garden.need.waterUsesToday));
    }

    [Fact]
    public void TheLessonGoesOnIfThePlantRipensBeforeItsWater()
    {
        using var game = Enter(FirstLevel, hasLessons: true);
        game.RunSeconds(6);
        new Newcomer(game).FinishLesson(until: () => Plant(game, 1).isPlanted);
        game.Loop.Clock.Offset += TimeSpan.FromMinutes(GardenTutorialService.TutorialGrowthDurationMinutes);
        new Newcomer(game).FinishLesson();
        game.RunSeconds(1);
        game.Click(LocalizationKey.tap_to_continue);
        game.RunSeconds(5);

        Assert.True(Slot(game, 1).IsReadyToPlant);
        Assert.False(game.Service<GardenTutorialService>().IsGardenTutorialActive);
        Assert.NotEqual(0, game.Data.card.Get(SoldierType.Tomato).amount);
    }

    [Theory]
    [InlineData("looks at the seed")]
    [InlineData("has planted")]
    [InlineData("pours")]
    [InlineData("has harvested")]
    public void WhoLeavesTheLessonGetsItsPlantOnce(string moment)
    {
        using var game = Enter(FirstLevel, hasLessons: true);
        game.RunSeconds(6);
        new Newcomer(game).FinishLesson(until: () => moment switch
        {
            "looks at the seed" => game.Loop.Scene.Find<PlantPopup>() is { Shown: true },
            "has planted" => Plant(game, 1).isPlanted,
            "pours" => Slot(game, 1).IsInCare,
            _ => false,
        });
        game.RunSeconds(0.1f);

        // Nobody leaves so soon after the harvest, but his computer may fail.
        using var next = Enter(FirstLevel, hasLessons: true, savedGame: moment == "has harvested" ? game.SavedGame : game.Close());
        next.RunSeconds(6);
        new Newcomer(next).FinishLesson();
        next.RunSeconds(1);
        next.TryClick(LocalizationKey.tap_to_continue);
        next.RunSeconds(5);
        Assert.False(next.Service<GardenTutorialService>().IsGardenTutorialActive);
        Assert.InRange(next.Data.card.Get(SoldierType.Tomato).amount, CommonPlant.gainCardAmount + 1, 2 * CommonPlant.gainCardAmount);
        Assert.Equal(Rules.Seeds.TotalCapacity, next.Data.garden.seed.currentSeed);
    }

    [Fact]
    public void TheLessonHoldsNobodyUpWhoHasAPlantOfHisOwn()
    {
        using var game = Enter(FirstLevel, hasLessons: true, prepare: data => Grow(data, vase: 1, hours: 1));
        game.RunSeconds(6);
        game.Click(Slot(game, 1).TapPoint);
        game.RunSeconds(0.5f);
        Assert.True(game.Loop.Scene.Find<PotPopup>() is { Shown: true });
    }

    [Fact]
    public void TheLessonAlsoComesToWhoHasPlantsInOtherVases()
    {
        using var game = Enter(hasLessons: true, prepare: data => Grow(data, vase: 3, hours: 1));
        game.RunSeconds(6);
        new Newcomer(game).FinishLesson();
        game.RunSeconds(1);
        game.Click(LocalizationKey.tap_to_continue);
        Assert.True(game.Data.card.Get(SoldierType.Tomato).amount > CommonPlant.gainCardAmount);
        Assert.True(Slot(game, 3).IsGrowing);
    }

    [Theory]
    [InlineData(0.01f)]
    [InlineData(0.3f)]
    [InlineData(1.2f)]
    [InlineData(4)]
    public void WhateverIsGoingOnNothingIsLostOrDoubledWhenTheGameEnds(float seconds)
    {
        // A ripe plant, an empty vase, a thirsty plant, a vase for gems and the sun
        using var game = Enter(prepare: data =>
        {
            data.currency.currencies = [new(CurrencyType.Gem, 500)];
            Grow(data, 1, hours: 5);
            Grow(data, 3, hours: 2.5);
        });
        game.RunSeconds(6);
        var seeds = game.Data.garden.seed.currentSeed;
        Drag(game, PlantNeedType.Water, 3);
        game.Click(Slot(game, 2).TapPoint);
        game.RunSeconds(0.5f);
        game.Click(LocalizationKey.plant_now);
        game.Click(LocalizationKey.unlock);
        game.Do(() => Slot(game, 1).CollectButton.Click());
        game.Do(() => game.Service<SunManager>().TryStartSunBoost(SunUsageMode.Rewarded));
        game.RunSeconds(seconds);

        foreach (var savedGame in (string[])[game.SavedGame, game.Close()]) // the computer fails, or the player leaves
        {
            using var next = Enter(savedGame: savedGame);
            next.RunSeconds(1);
            var garden = next.Data.garden;
            Assert.Equal(Plant(next, 1).isPlanted ? 0 : CommonPlant.gainCardAmount, next.Data.card.Get(SoldierType.Tomato).amount);
            Assert.Equal(garden.plant.Get(VaseIndex.Second).isPlanted ? seeds - Rules.Plants.GetData(Rarity.Uncommon).seedCost : seeds, garden.seed.currentSeed);
            Assert.Equal(garden.need.waterUsesToday, Plant(next, 3).isFirstWaterCompleted ? 1 : 0);
            Assert.Equal(
                500 - (garden.vase.Get(VaseIndex.Sixth).isUnlocked ? Rules.Vases.GetVaseData(VaseIndex.Sixth).requiredGemAmount : 0),
                next.Service<CurrencyManager>().Get(CurrencyType.Gem));
            Assert.Equal(garden.sun.rewardedUsesToday + garden.need.waterUsesToday, Plant(next, 3).appliedCareCount);
        }
    }

    [Theory]
    [InlineData(0, 0)] // let go over the grass
    [InlineData(1, 0)] // not thirsty
    [InlineData(3, 0)] // thirsty
    [InlineData(3, 6)] // becomes ripe while the can is in the hand or pours
    public void TheCanAlwaysComesHome(int vase, int secondsLeft)
    {
        using var game = Enter(prepare: data =>
        {
            Grow(data, 1, hours: 0.5);
            Grow(data, 3, hours: 2.5);
        });
        game.RunSeconds(5);
        var can = game.Find<GardenView>().ToolFor(PlantNeedType.Water);
        var home = can.Transform.Point;
        if (secondsLeft > 0)
            Plant(game, 3).growthEndsAt = game.Loop.Clock.UtcNow.AddSeconds(0.5);
        if (vase == 0)
            Drag(game, PlantNeedType.Water, new Vector2(540, 960));
        else
            Drag(game, PlantNeedType.Water, vase);
        Assert.NotEqual(home, can.Transform.Point);

        game.RunSeconds(3);
        if (secondsLeft > 0)
            Assert.NotNull(game.Loop.Persistent.Find<Toast>()); // or he would wonder what the water was for
        game.RunSeconds(1);
        Assert.Equal((home, false), (can.Transform.Point, can.IsBusy));
        Assert.Equal(vase == 3 && secondsLeft == 0, Plant(game, 3).isFirstWaterCompleted);
    }

    [Fact]
    public void ATapOnAPlantOffersCareAndATapBesideItOnlyClosesThat()
    {
        using var game = Enter(prepare: data => Grow(data, 3, hours: 2.5));
        game.RunSeconds(5);
        game.Click(Slot(game, 3).TapPoint);
        game.RunSeconds(0.5f);
        var popup = game.Find<PotPopup>();
        Assert.True(popup.Shown);

        game.Click(Slot(game, 2).TapPoint);
        game.RunSeconds(0.5f);
        Assert.False(popup.Shown || game.Find<PlantPopup>().Shown);

        game.Click(Slot(game, 3).TapPoint);
        game.RunSeconds(0.5f);
        game.Click(popup.Object.Find<CareButton>().Object.Find<BaseButton>());
        game.RunSeconds(3);
        Assert.True(Plant(game, 3).isFirstWaterCompleted);
        Assert.False(popup.Shown);
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(3, false)] // nothing is left today: then an ad is offered
    public void ATapOnTheDropBringsWater(int usesToday, bool isWatered)
    {
        using var game = Enter(prepare: data =>
        {
            Grow(data, 3, hours: 2.5);
            data.garden.need = new() { currentDayId = "2025-03-07", waterUsesToday = usesToday };
        });
        game.RunSeconds(5);
        game.Click(Slot(game, 3).Object.Find<CareBubble>().Object.ScreenBox.Centre);
        game.RunSeconds(3);
        Assert.Equal((isWatered, !isWatered), (Plant(game, 3).isFirstWaterCompleted, game.Find<PotPopup>().Shown));
    }

    [Fact]
    public void APlantThatRipensWhileItIsOfferedCareCanBeHarvested()
    {
        using var game = Enter(prepare: data => Grow(data, 3, hours: 6));
        game.RunSeconds(5);
        game.Click(Slot(game, 3).TapPoint);
        game.RunSeconds(0.5f);
        game.Loop.Clock.Offset += TimeSpan.FromHours(3);
        game.RunSeconds(1);
        Assert.False(game.Find<PotPopup>().Shown);

        game.Click(Slot(game, 3).CollectButton.Object);
        game.RunSeconds(1);
        Assert.True(game.Find<PopupRewardsClaimed>().Shown);
    }

    [Fact]
    public void AnAdForWaterIsOnlyShownIfThePlantIsThirsty()
    {
        using var game = Enter(prepare: data =>
        {
            Grow(data, 3, hours: 0.5);
            data.garden.need = new() { currentDayId = "2025-03-07", waterUsesToday = 3 };
        });
        game.RunSeconds(5);
        game.Click(Slot(game, 3).TapPoint);
        game.RunSeconds(0.5f);
        var button = game.Find<PotPopup>().Object.Find<CareButton>().Object.Find<RewardedAdButton>();
        game.Click(button.Object);
        Assert.Equal(1, game.Loop.Time.Scale);

        Plant(game, 3).growthEndsAt = game.Loop.Clock.UtcNow.AddHours(5);
        game.Click(button.Object);
        Assert.Equal(0, game.Loop.Time.Scale); // the ad runs
    }

    [Fact]
    public void TheTokensOfAHappyPlantCanBeTakenWhileItIsThirsty()
    {
        using var game = Enter(prepare: data => Grow(data, 3, hours: 6));
        game.RunSeconds(5);
        game.Do(() => game.Service<NeedManager>().TryApplyNeed(VaseIndex.Third, PlantNeedType.Spray));
        game.Loop.Clock.Offset += TimeSpan.FromHours(1);
        game.RunSeconds(3);
        Assert.Equal(PlantNeedType.Water, game.Service<NeedManager>().GetActiveNeed(VaseIndex.Third));

        game.Click(Slot(game, 3).CollectButton.Object);
        game.RunSeconds(1);
        game.Click(LocalizationKey.tap_to_continue);
        game.RunSeconds(1);
        Assert.Equal(RarePlant.happyBonusSeedTokenAmount, game.Service<CurrencyManager>().Get(CurrencyType.SeedToken));
    }

    /// <summary>They wait over the plant when he comes back, and come with the cards if it is ripe by then.</summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(3, true)]
    public void TokensThatThePlayerLeavesBehindAreNotLost(int hours, bool isRipe)
    {
        using var game = Enter(prepare: data => Grow(data, 3, hours: 6));
        game.RunSeconds(5);
        game.Do(() => game.Service<NeedManager>().TryApplyNeed(VaseIndex.Third, PlantNeedType.Spray));

        using var next = Enter(savedGame: game.Close(), now: Morning.AddHours(hours));
        next.RunSeconds(8);
        next.Click(Slot(next, 3).CollectButton.Object);
        next.RunSeconds(1);
        next.Click(LocalizationKey.tap_to_continue);
        next.RunSeconds(5);
        Assert.Equal(
            (RarePlant.happyBonusSeedTokenAmount, isRipe),
            (next.Service<CurrencyManager>().Get(CurrencyType.SeedToken), next.Data.card.Get(SoldierType.Watermelon).amount > 0));
        Assert.Equal(0, Plant(next, 3).happyTokens);
    }

    [Fact]
    public void SeedsOnTheirWayCantBePlantedTwice()
    {
        using var game = Enter(prepare: data => data.garden.seed = new() { isInitialized = true, currentSeed = RarePlant.seedCost });
        game.RunSeconds(5);
        game.Click(Slot(game, 3).TapPoint);
        game.RunSeconds(0.5f);
        game.Click(LocalizationKey.plant_now);
        game.RunSeconds(0.5f);
        game.Click(Slot(game, 1).TapPoint);
        game.RunSeconds(0.5f);
        Assert.True(game.Find<PlantPopup>().Shown && game.Find<PlantPopup>().PlantButton.IsGrey);

        game.RunSeconds(1);
        Assert.True(Slot(game, 3).IsGrowing);
    }

    [Theory]
    [InlineData(9)] // while the player was away
    [InlineData(7.999)] // a few seconds after he came
    public void RipePlantsAreCelebratedTogetherWhenThePlayerSeesThem(double hours)
    {
        using var game = Enter(prepare: data =>
        {
            Grow(data, 1, hours - 4);
            Grow(data, 3, hours);
        });
        game.RunSeconds(8);
        Assert.Equal(1, game.Loop.Speaker.TimesPlayed($"{AudioType.ResourceCollect}"));
    }

    [Fact]
    public void TheSunOnlyRisesForThoseWhoAskForIt()
    {
        using var game = Enter(prepare: data => Grow(data, 3, hours: 0.5));
        game.RunSeconds(5);
        game.Click(game.Find<SunButton>().Object);
        game.RunSeconds(1);
        Assert.True(game.Find<SunPopup>().Shown);

        game.Loop.Input.Press(Key.Escape);
        game.RunSeconds(1);
        Assert.False(game.Find<SunPopup>().Shown || game.Find<Sun>().Object.Active);
    }

    [Fact]
    public void TheMenuLeadsThereAndBackAndKeepsTheBattle()
    {
        using var game = new TestGame();
        using var _ = game.Loop.Enter();
        game.Data.chapters.endlessLevelIndex = 12;
        var features = game.Service<FeatureUnlockManager>();
        features.CollectPendingPopups().ForEach(features.ClearPendingPopup);
        game.Open(MainMenuScene.Template());
        game.RunSeconds(1);
        game.Data.levelProgress.HasActiveGame = true;
        game.Click(game.Find<GardenMenuButton>().Object);
        game.Open(SceneList.Template(SceneLoader.SceneToLoad));
        game.RunSeconds(3);
        Assert.Equal("Garden", game.Loop.Scene.Name);

        game.Loop.Input.Press(Key.Escape);
        game.RunFrames(1);
        Assert.Equal(Scenes.MainMenu, SceneLoader.SceneToLoad);
        Assert.True(game.Data.levelProgress.HasActiveGame);
    }

    private static TestGame Enter(
        int level = 40, bool hasLessons = false, string savedGame = null, DateTime? now = null, Action<Data> prepare = null)
    {
        var game = new TestGame(data =>
        {
            GameLoop.Current.Clock.Zone = TimeZoneInfo.Utc;
            GameLoop.Current.Clock.SetUtc(now ?? Morning);
            data.tutorial.areLessonsOff = !hasLessons;
            foreach (var hero in (SoldierType[])[SoldierType.Tomato, SoldierType.Eggplant, SoldierType.Watermelon])
                data.soldier.Unlock(hero);
            prepare?.Invoke(data);
        }, savedGame);
        game.Data.chapters.endlessLevelIndex = level;
        foreach (var vase in Enum.GetValues<VaseIndex>())
            game.Data.garden.vase.Get(vase).unlockRevealShown |= level == 40;
        game.Open(GardenScene.Entry.Template());
        return game;
    }

    private static void Grow(Data data, int vase, double hours)
    {
        var now = GameLoop.Current.Clock.UtcNow;
        var (rarity, hero, duration) = vase == 1 ? (Rarity.Common, SoldierType.Tomato, 4) : (Rarity.Rare, SoldierType.Watermelon, 8);
        data.garden.plant.saves.Add(new()
        {
            vaseIndex = (VaseIndex)vase, rarity = rarity, soldierType = hero, isPlanted = true, growthDurationHours = duration,
            plantedAt = now.AddHours(-hours), growthEndsAt = now.AddHours(duration - hours),
            areNeedRequestsInitialized = true, firstWaterRequestRatio = 0.3f, sprayRequestRatio = 0.6f, secondWaterRequestRatio = 0.85f,
        });
    }

    private static void Drag(TestGame game, PlantNeedType tool, int vase) => Drag(game, tool, Slot(game, vase).TapPoint);

    private static void Drag(TestGame game, PlantNeedType tool, Vector2 to)
    {
        game.Loop.Input.MovePointer(game.Find<GardenView>().ToolFor(tool).TouchArea.Object.ScreenBox.Centre);
        game.Loop.Input.Press();
        game.RunFrames(2);
        game.Loop.Input.MovePointer(to);
        game.RunFrames(20);
        game.Loop.Input.Release();
        game.RunFrames(2);
    }

    private static VaseSlot Slot(TestGame game, int vase) => game.Find<GardenView>().SlotOf((VaseIndex)vase);

    private static PlantSaveData Plant(TestGame game, int vase) => game.Data.garden.plant.Get((VaseIndex)vase);
}
