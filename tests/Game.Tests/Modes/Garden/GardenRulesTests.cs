using Sproutmere.Engine;
using Sproutmere.Garden;
using TobHelper;

namespace Sproutmere.Tests;

/// <summary>The rules of the garden, with a clock that is moved by hours.</summary>
public sealed class GardenRulesTests
{
    private static readonly DateTime Noon = new(2025, 3, 7, 12, 0, 0, DateTimeKind.Utc);

    private static readonly GardenSettings Settings = new()
    {
        Vases = new()
        {
            Rows =
            [
                new() { vaseIndex = VaseIndex.First, rarity = Rarity.Common, requiredLevel = 10 },
                new() { vaseIndex = VaseIndex.Second, rarity = Rarity.Uncommon, requiredLevel = 12 },
                new() { vaseIndex = VaseIndex.Third, rarity = Rarity.Rare, requiredLevel = 14 },
                new() { vaseIndex = VaseIndex.Fourth, rarity = Rarity.Epic, requiredLevel = 20 },
                new() { vaseIndex = VaseIndex.Fifth, rarity = Rarity.Legendary, requiredLevel = 28 },
                new() { vaseIndex = VaseIndex.Sixth, rarity = Rarity.Mythical, requiredLevel = 35, requiredGemAmount = 100 },
            ],
        },
        Plants = new()
        {
            PerfectCareCardBonusMultiplier = 2,
            Rows =
            [
                new() { rarity = Rarity.Common, gainCardAmount = 5, happyBonusSeedTokenAmount = 6 },
                new() { rarity = Rarity.Uncommon, seedCost = 2, growthDurationHours = 6, gainCardAmount = 4 },
                new() { rarity = Rarity.Rare, seedCost = 4, growthDurationHours = 8, gainCardAmount = 3 },
                new() { rarity = Rarity.Epic, seedCost = 6, growthDurationHours = 12 },
                new() { rarity = Rarity.Legendary, seedCost = 8, growthDurationHours = 16, gainCardAmount = 2 },
                new() { rarity = Rarity.Mythical, seedCost = 8, growthDurationHours = 16 },
            ],
        },
        Seeds = new() { TotalCapacity = 20 },
        Care = new() { FirstWaterRequestRatio = 0.2f, SprayRequestRatio = 0.4f },
    };

    [Theory]
    [InlineData(1, 4, 5)]
    [InlineData(3, 8, 3)]
    [InlineData(5, 16, 2)]
    public void APlantGrowsForHoursAndGivesCardsOfOneOfThePlayersHeroes(int vase, int hours, int cards)
    {
        using var game = Start();
        game.Do(() => Assert.True(game.Service<PlantManager>().TryPlant((VaseIndex)vase)));
        var hero = Plant(game, vase).soldierType;
        Pass(game, hours: hours - 0.01);
        Assert.Equal(default, game.Service<PlantManager>().CreateCompletedPlantReward((VaseIndex)vase));

        Pass(game, hours: 0.02);
        var reward = game.Service<PlantManager>().CreateCompletedPlantReward((VaseIndex)vase);
        Assert.Equal(RewardData.Of(hero, cards), reward);
        Assert.True(game.Service<SoldierManager>().IsUnlocked(hero));
    }

    [Fact]
    public void AHeroOutsideTheDeckWithFewCardsComesMostOften()
    {
        using var game = Start();
        game.Data.deck = new();
        game.Do(() =>
        {
            game.Service<DeckManager>().SetSlot(SoldierType.Tomato, 0);
            game.Service<SoldierManager>().SetLevel(SoldierType.Carrot, 2);
            game.Data.card.Get(SoldierType.Corn).amount = 9;
        });
        var heroes = Enumerable.Range(0, 200).Select(_ =>
        {
            game.Data.garden.seed.currentSeed = 10;
            game.Do(() => game.Service<PlantManager>().TryPlant(VaseIndex.First));
            var hero = Plant(game, 1).soldierType;
            game.Do(() => game.Service<PlantManager>().ClearCompletedPlant(VaseIndex.First));
            return hero;
        }).CountBy(hero => hero).ToDictionary();

        Assert.InRange(heroes[SoldierType.Tomato], 35, 85); // 30 %
        Assert.DoesNotContain(SoldierType.Carrot, heroes.Keys);
        Assert.DoesNotContain(SoldierType.Corn, heroes.Keys);
    }

    [Fact]
    public void SeedsComeBackAndBoughtOnesGoBeyondTheLimit()
    {
        using var game = Start();
        var seeds = game.Service<SeedManager>();
        game.Do(() => Assert.True(seeds.TryRemoveSeed(4)));
        Pass(game, minutes: 29);
        Assert.Equal(16, seeds.CurrentSeed);
        Pass(game, minutes: 16);
        Assert.Equal((17, 15), (seeds.CurrentSeed, Math.Round(seeds.GetRemainingTimeForNextSeed().TotalMinutes)));

        Pass(game, hours: 24);
        Assert.Equal((20, TimeSpan.Zero), (seeds.CurrentSeed, seeds.GetRemainingTimeForNextSeed()));
        game.Do(seeds.ClaimPopupAd);
        Pass(game, hours: 5);
        Assert.Equal(25, seeds.CurrentSeed);
        game.Do(() => Assert.False(seeds.TryRemoveSeed(26)));
        Assert.Equal(25, seeds.CurrentSeed);
    }

    [Fact]
    public void SeedOffersGetDearerUntilMidnight()
    {
        using var game = Start();
        using var _ = game.Loop.Enter();
        var seeds = game.Service<SeedManager>();
        var prices = Enumerable.Range(0, 7).Select(_ =>
        {
            var price = seeds.PopupGemCost;
            game.Do(seeds.ClaimPopupPurchase);
            return price;
        }).ToArray();
        Assert.Equal([20, 40, 60, 80, 100, 100, 100], prices);
        Assert.Equal(3, seeds.GetPopupPurchaseRemainingAmount());

        Pass(game, hours: 12.1);
        Assert.Equal((20, 10), (seeds.PopupGemCost, seeds.GetPopupPurchaseRemainingAmount()));
    }

    [Fact]
    public void APlantAsksForWaterSprayAndWaterAndForgetsWhatNobodyGave()
    {
        using var game = Start();
        game.Do(() => game.Service<PlantManager>().TryPlant(VaseIndex.Fifth)); // 16 hours
        var needs = Enumerable.Range(0, 32).Select(_ =>
        {
            var need = game.Service<NeedManager>().GetActiveNeed(VaseIndex.Fifth);
            Pass(game, minutes: 30);
            return need;
        }).Aggregate(new List<PlantNeedType>(), (all, need) =>
        {
            if (all.Count == 0 || all[^1] != need)
                all.Add(need);
            return all;
        });
        Assert.Equal([PlantNeedType.None, PlantNeedType.Water, PlantNeedType.Spray, PlantNeedType.Water], needs);
    }

    [Fact]
    public void WaterShortensTheRestAndSprayPays()
    {
        using var game = Start();
        var (plants, needs) = (game.Service<PlantManager>(), game.Service<NeedManager>());
        var news = new List<string>();
        needs.WaterApplied += (vase, before, after) => news.Add($"{vase} {before} > {after}");
        needs.SprayApplied += (vase, tokens) => news.Add($"{vase} +{tokens}");
        game.Do(() => plants.TryPlant(VaseIndex.First));
        SetRequests(game, 1);

        Pass(game, minutes: 80);
        game.Do(() => Assert.False(needs.TryApplyNeed(VaseIndex.First, PlantNeedType.Spray)));
        game.Do(() => Assert.True(needs.TryApplyNeed(VaseIndex.First, PlantNeedType.Water)));
        game.Do(() => Assert.False(needs.TryApplyNeed(VaseIndex.First, PlantNeedType.Water)));
        Assert.Equal(144 * 60, plants.GetRemainingGrowthSeconds(VaseIndex.First), tolerance: 1);

        Pass(game, minutes: 60); // 84 minutes left
        game.Do(() => Assert.True(needs.TryApplyNeed(VaseIndex.First, PlantNeedType.Spray)));
        Assert.Equal(84 * 60, plants.GetRemainingGrowthSeconds(VaseIndex.First), tolerance: 1);
        Assert.Equal(["First 9600 > 8640", "First +6"], news);

        Pass(game, hours: 2);
        Assert.Equal(10, plants.CreateCompletedPlantReward(VaseIndex.First).GetAmount()); // twice as many as without care
    }

    [Fact]
    public void CareIsLimitedADayAndAnAdGivesAFurtherUse()
    {
        using var game = Start();
        using var _ = game.Loop.Enter();
        var needs = game.Service<NeedManager>();
        for (var i = 0; i < 3; i++)
            Assert.True(WaterSomeone());
        Assert.False(WaterSomeone());
        Assert.False(needs.CanStartNeedDrag(PlantNeedType.Water));

        game.Do(() => Assert.True(needs.TryGrantRewardedUse(PlantNeedType.Water)));
        game.Do(() => Assert.False(needs.TryGrantRewardedUse(PlantNeedType.Water)));
        Assert.Equal(1, needs.GetUsageState(PlantNeedType.Water).TotalRemainingUses);
        Assert.True(WaterSomeone());
        Assert.False(WaterSomeone());
        Assert.Equal(2, needs.GetUsageState(PlantNeedType.Spray).TotalRemainingUses);

        Pass(game, hours: 12.1);
        Assert.Equal(3, needs.GetUsageState(PlantNeedType.Water).TotalRemainingUses);

        bool WaterSomeone()
        {
            game.Data.garden.seed.currentSeed = 10;
            game.Data.garden.plant = new();
            game.Do(() => game.Service<PlantManager>().TryPlant(VaseIndex.First));
            Plant(game, 1).firstWaterRequestRatio = 0;
            var isWatered = false;
            game.Do(() => isWatered = needs.TryApplyNeed(VaseIndex.First, PlantNeedType.Water));
            return isWatered;
        }
    }

    [Fact]
    public void TheSunHelpsAllPlantsOnceADay()
    {
        using var game = Start();
        var (sun, plants) = (game.Service<SunManager>(), game.Service<PlantManager>());
        game.Do(() => Assert.False(sun.TryStartSunBoost(SunUsageMode.Default))); // nothing grows
        game.Do(() => plants.TryPlant(VaseIndex.First));
        game.Do(() => plants.TryPlant(VaseIndex.Third));

        game.Do(() => Assert.True(sun.TryStartSunBoost(SunUsageMode.Default)));
        game.Do(() => Assert.False(sun.TryStartSunBoost(SunUsageMode.Rewarded))); // it is still rising
        game.Do(sun.ApplySunBoost);
        game.Do(sun.ApplySunBoost); // changes nothing
        Assert.Equal(2.8 * 3600, plants.GetRemainingGrowthSeconds(VaseIndex.First), tolerance: 1);
        Assert.Equal(5.6 * 3600, plants.GetRemainingGrowthSeconds(VaseIndex.Third), tolerance: 1);
        Assert.Equal((0, 3), (sun.GetUsageState().RemainingUses, sun.GetUsageState().RewardedRemainingUses));

        game.Do(() => Assert.True(sun.TryStartSunBoost(SunUsageMode.Rewarded)));
        using var next = new TestGame(savedGame: game.Close()); // the player has watched an ad for it
        Assert.Equal(2, next.Data.garden.plant.Get(VaseIndex.First).appliedCareCount);
        Assert.Equal(1, next.Data.garden.sun.rewardedUsesToday);
    }

    [Theory]
    [InlineData(1, 1)]
    [InlineData(-6, 2)]
    public void PlantsSurviveAChangedClock(int hours, double hoursLeft)
    {
        using var game = Start();
        game.Do(() => game.Service<PlantManager>().TryPlant(VaseIndex.First));
        Pass(game, hours: 2);
        using var next = Start(savedGame: game.Close(), now: Noon.AddHours(2 + hours));
        Assert.True(next.Service<PlantManager>().IsPlanted(VaseIndex.First));
        Assert.Equal(hoursLeft * 3600, next.Service<PlantManager>().GetRemainingGrowthSeconds(VaseIndex.First), tolerance: 1);
    }

    [Fact]
    public void VasesOpenWithTheLevelAndTheLastForGems()
    {
        using var game = Start(level: 14, gems: 150);
        var vases = game.Service<VaseManager>();
        Assert.Equal([VaseIndex.First, VaseIndex.Second, VaseIndex.Third], Enum.GetValues<VaseIndex>().Skip(1).Where(vases.IsActive));
        game.Do(() => Assert.False(vases.TryUnlockWithGem(VaseIndex.Sixth, out _)));

        game.Data.chapters.endlessLevelIndex = 35;
        game.Do(() => Assert.True(vases.TryUnlockWithGem(VaseIndex.Sixth, out _)));
        game.Do(() => Assert.True(vases.TryUnlockWithGem(VaseIndex.Sixth, out _))); // costs nothing more
        Assert.Equal(50, game.Service<CurrencyManager>().Get(CurrencyType.Gem));
        Assert.True(vases.ShouldPlayUnlockReveal(VaseIndex.Sixth));
    }

    [Fact]
    public void TheMenuTellsWhatWaitsInTheGarden()
    {
        using var game = Start(level: 11);
        using var _ = game.Loop.Enter();
        var menu = game.Service<GardenFeatureManager>();
        Assert.False(menu.HasNotification);

        game.Do(() => game.Service<PlantManager>().TryPlant(VaseIndex.First));
        SetRequests(game, 1);
        Assert.True(menu.HasNotification); // the sun may shine
        game.Data.garden.sun = new() { usesToday = 1, cooldownStartTicks = game.Loop.Clock.UtcNow };
        Assert.False(menu.HasNotification);
        Pass(game, hours: 1.7);
        Assert.True(menu.HasNotification); // it is thirsty
        Plant(game, 1).isFirstWaterCompleted = true;
        Assert.False(menu.HasNotification);
        Pass(game, hours: 2.4);
        Assert.True(menu.HasNotification); // it is ripe

        game.Data.garden.plant = new();
        Assert.False(menu.HasNotification);
        game.Data.chapters.endlessLevelIndex = 12;
        Assert.True(menu.HasNotification); // another vase opens
    }

    [Fact]
    public void TheFirstPlantOfTheLessonIsFreeAndRipeAfterItsWater()
    {
        using var game = Start();
        var (lesson, plants, needs) = (game.Service<GardenTutorialService>(), game.Service<PlantManager>(), game.Service<NeedManager>());
        lesson.IsGardenTutorialActive = true;
        game.Data.garden.need = new() { currentDayId = "2025-03-07", waterUsesToday = 3 };
        game.Do(() => plants.TryPlant(VaseIndex.First));
        game.RunSeconds(1);
        game.Do(() => Assert.False(needs.TryApplyNeed(VaseIndex.First, PlantNeedType.Water)));
        game.RunSeconds(1.5f);
        game.Do(() => Assert.True(needs.TryApplyNeed(VaseIndex.First, PlantNeedType.Water)));
        Assert.Equal(0, plants.GetRemainingGrowthSeconds(VaseIndex.First));
        game.RunSeconds(4.1f);
        Assert.True(Plant(game, 1).isGrowthCompleted);
        Assert.Equal((20, 3), (game.Service<SeedManager>().CurrentSeed, game.Data.garden.need.waterUsesToday));

        game.Do(() => plants.TryPlant(VaseIndex.Second)); // an ordinary one
        Assert.Equal(18, game.Service<SeedManager>().CurrentSeed);
    }

    private static TestGame Start(int level = 40, int gems = 0, string savedGame = null, DateTime? now = null)
    {
        var game = new TestGame(data =>
        {
            GameLoop.Current.Shared<AddedServices>().Install = bindings => bindings.Instance(Settings);
            GameLoop.Current.Clock.Zone = TimeZoneInfo.Utc;
            GameLoop.Current.Clock.SetUtc(now ?? Noon);
            data.currency.currencies = [new(CurrencyType.Gem, gems)];
            foreach (var hero in GameTables.OfTheGame.Soldiers.Infos)
                data.soldier.Unlock(hero.type);
        }, savedGame);
        game.Data.chapters.endlessLevelIndex = level;
        game.Open(new SceneTemplate("Garden", () => [], new GardenSceneInstaller()));
        return game;
    }

    private static void Pass(TestGame game, double hours = 0, double minutes = 0)
    {
        game.Loop.Clock.Offset += TimeSpan.FromMinutes(hours * 60 + minutes);
        game.RunFrames(1);
    }

    private static PlantSaveData Plant(TestGame game, int vase) => game.Data.garden.plant.Get((VaseIndex)vase);

    private static void SetRequests(TestGame game, int vase) =>
        (Plant(game, vase).firstWaterRequestRatio, Plant(game, vase).sprayRequestRatio, Plant(game, vase).secondWaterRequestRatio) =
            (0.3f, 0.6f, 0.85f);
}
