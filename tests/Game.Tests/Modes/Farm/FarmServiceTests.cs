using Sproutmere.Farm;
using TobHelper;
using static Sproutmere.Farm.FarmFieldActionResult;

namespace Sproutmere.Tests;

public sealed class FarmServiceTests
{
    [Fact]
    public void ANewFarmIsPlantedAndGetsItsFirstFertilizerOnce()
    {
        using var farm = new TestFarm();
        farm.Manager.ResolveClocks();
        Assert.Equal(6, farm.Saved.fields.Count(field => field.plantId == 3));
        Assert.Equal((100, TestFarm.Noon), (farm.Fertilizer, farm.Saved.cycleStartedAt));

        using var older = new TestFarm(prepare: data => data.farm = new()
        {
            cycleStartedAt = TestFarm.Noon,
            fields = [new() { plantId = 3 }, .. Enumerable.Range(0, 7).Select(_ => new FarmFieldSave())],
        });
        Assert.Equal((0, 6), (older.Fertilizer, older.Saved.fields.Count));
    }

    [Theory]
    [InlineData(0, 0, 0)]
    [InlineData(10, 0, 47_977)]
    [InlineData(100, 0, 115_088)]
    [InlineData(0, 0.5f, 500)]
    public void FertilizerMakesCropsHeavier(int fertilizer, float initialWeight, long grams)
    {
        var crop = TestFarm.Settings.Plants[0] with { InitialWeight = initialWeight };
        using var farm = new TestFarm(TestFarm.Settings with { Plants = [crop] });
        if (fertilizer > 0)
            Assert.Equal(Success, farm.Fields.Fertilize(2, fertilizer));
        Assert.Equal(100 - fertilizer, farm.Fertilizer);

        farm.Wait(hours: 30);
        Assert.Equal(Success, farm.Fields.Harvest(2));
        Assert.Equal(grams, farm.Inventory.GetGrams(3));
        Assert.Equal(FieldEmpty, farm.Fields.Harvest(2));
    }

    [Fact]
    public void CropsGrowAloneButOnlyUntilTheyAreRipe()
    {
        using var farm = new TestFarm(TestFarm.Settings with { TimeGrowthFertilizerPerHour = 2.5f });
        Assert.Equal(0, farm.Fields.GetFieldState(0).weight);
        farm.Wait(minutes: 30);
        Assert.Equal(20, farm.Fields.GetFieldState(0).weight); // like one fertilizer
        farm.Wait(hours: 5);
        Assert.Equal(26.03f, farm.Fields.GetFieldState(0).weight, tolerance: 0.01f); // two
    }

    [Fact]
    public void TheNextCycleBeginsWhenAllFieldsAreHarvested()
    {
        using var farm = new TestFarm();
        var (endings, phases) = (0, new List<FarmCyclePhase>());
        farm.Signals.Subscribe<FarmCycleEndedSignal>(_ => endings++);
        farm.Fields.CycleStateChanged += state => phases.Add(state.phase);

        Assert.Equal(CycleNotEnded, farm.Fields.Harvest(0));
        farm.Wait(minutes: 59);
        Assert.Equal(NotAwaitingReplant, farm.Fields.StartNextCycle());
        farm.Wait(minutes: 1);
        farm.Wait(hours: 1);
        Assert.Equal(1, endings);
        Assert.Equal(CycleEnded, farm.Fields.Fertilize(0, 10));
        Assert.Equal(FarmBoostResult.CycleEnded, farm.Boosts.TryUse(FarmBoostType.Sun, -1));

        for (var i = 0; i < farm.Fields.FieldCount; i++)
            farm.Fields.Harvest(i);
        Assert.Equal(Success, farm.Fields.StartNextCycle());
        Assert.Equal([FarmCyclePhase.HarvestReady, FarmCyclePhase.AwaitingReplant, FarmCyclePhase.Growing], phases);
        Assert.Equal(0, farm.Fields.GetCycleState().progress);
    }

    [Theory]
    [InlineData(-1, 10, InvalidFieldIndex)]
    [InlineData(6, 10, InvalidFieldIndex)]
    [InlineData(1, 10, FieldEmpty)]
    [InlineData(0, 7, InvalidAmount)]
    [InlineData(0, 100, InsufficientFertilizer)]
    public void AFieldThatCannotBeFertilizedCostsNothing(int field, int amount, FarmFieldActionResult result)
    {
        using var farm = new TestFarm(TestFarm.Settings with { InitialFertilizer = 20 });
        farm.Saved.fields[1] = new();
        Assert.Equal(result, farm.Fields.Fertilize(field, amount));
        Assert.Equal((20, 0), (farm.Fertilizer, farm.Saved.fields.Sum(field => field.investedFertilizer)));
    }

    [Fact]
    public void AnOpenFarmGoesOnWhenTheClockIsSetBack()
    {
        using var farm = new TestFarm();
        var seconds = 0;
        farm.Manager.Ticked += () => seconds++;
        farm.Wait(hours: -200);
        farm.Wait(minutes: 1);
        Assert.Equal(2, seconds);
    }

    [Theory]
    [InlineData(0.0025f, 3)]
    [InlineData(0.0015f, 2)]
    [InlineData(-1, 0)]
    public void HalfAGramIsRoundedUp(float kilograms, long grams) => Assert.Equal(grams, FarmWeightCurve.ToGrams(kilograms));

    [Theory]
    [InlineData(5, 0, 0.5f)]
    [InlineData(10, 1, 0)]
    [InlineData(45, 2, 1)]
    public void HeavierCropsAreOfABetterGrade(float weight, int grade, float fill)
    {
        var grades = TestFarm.Settings.Plants[0].WeightGrades;
        Assert.Equal(grade, FarmWeightCurve.WeightGradeFor(weight, grades));
        Assert.Equal(fill, FarmWeightCurve.GradeFillRatio(weight, grades, grade));
    }

    [Theory]
    [InlineData(7, 5, 1)]
    [InlineData(7, 1, 5)]
    [InlineData(0, 1, 1)] // nothing can be afforded
    [InlineData(15, 5, 1)] // the next one asks for more than its price
    [InlineData(20, 5, 10)]
    public void TheAmountGoesRoundAmongThoseThatCanBeAfforded(int balance, int current, int next)
    {
        FarmFertilizeTier[] tiers = [new() { Amount = 1 }, new() { Amount = 5 }, new() { Amount = 10, RequiredFertilizer = 20 }];
        Assert.Equal(next, tiers.Next(current, balance));
    }

    [Fact]
    public void ABoostIsFreeOnceThenCostsAdsAndComesBackAfterHours()
    {
        using var farm = new TestFarm(TestFarm.Settings with { CycleDurationMinutes = 10_000 });
        Assert.Equal(FarmBoostResult.NoTarget, farm.Boosts.TryUse(FarmBoostType.Water, -1));
        for (var use = 0; use < 4; use++)
        {
            Assert.Equal(FarmBoostResult.Success, farm.Boosts.TryUse(FarmBoostType.Water, 2));
            farm.Wait(hours: 1);
        }

        Assert.Equal(FarmBoostResult.LimitReached, farm.Boosts.TryUse(FarmBoostType.Water, 2));
        Assert.Equal(40, farm.Saved.fields[2].bonusFertilizer);
        farm.Wait(hours: 2);
        Assert.Equal((1, 0), Left(FarmBoostType.Water));
        farm.Wait(hours: 1);
        Assert.Equal((1, 3), Left(FarmBoostType.Water));

        farm.Saved.fields[5] = new();
        Assert.Equal(FarmBoostResult.Success, farm.Boosts.TryUse(FarmBoostType.Sun, -1));
        Assert.Equal([5, 5, 45, 5, 5, 0], farm.Saved.fields.Select(field => field.bonusFertilizer));
        Assert.Equal((0, 3), Left(FarmBoostType.Sun));

        (int, int) Left(FarmBoostType type) =>
            (farm.Boosts.GetState(type).remainingFree, farm.Boosts.GetState(type).remainingRewarded);
    }

    [Fact]
    public void TheFarmCallsForThePlayerAsLongAsSomethingWaits()
    {
        using var farm = new TestFarm();
        AssertCalls(() =>
        {
            foreach (var boost in FarmBoostManager.BoostTypes)
                farm.Boosts.TryUse(boost, 0);
        });

        farm.Wait(minutes: 30);
        AssertCalls(() => farm.Afk.Claim());

        farm.Wait(minutes: 31);
        farm.Afk.Claim();
        for (var field = 0; field < farm.Fields.FieldCount; field++)
            AssertCalls(() => farm.Fields.Harvest(field), isLast: false);
        farm.Fields.StartNextCycle();
        AssertCalls(() => farm.Inventory.Feed(3), isLast: false);
        AssertCalls(() => farm.Pass.ClaimStep(2));

        farm.Wait(minutes: 59 - 30); // the crops still grow
        farm.Afk.Claim();
        Assert.False(farm.Manager.HasNotification);

        void AssertCalls(Action answer, bool isLast = true)
        {
            Assert.True(farm.Manager.HasNotification);
            answer();
            Assert.Equal(!isLast, farm.Manager.HasNotification);
        }
    }

    [Fact]
    public void AFreeBoostCallsForThePlayerAsSoonAsItIsBack()
    {
        using var farm = new TestFarm(TestFarm.Settings with { CycleDurationMinutes = 10_000, AfkRateTiers = [] });
        foreach (var boost in FarmBoostManager.BoostTypes)
            farm.Boosts.TryUse(boost, 0);
        farm.Wait(hours: 5.9);
        Assert.False(farm.Manager.HasNotification);
        farm.Wait(hours: 0.2);
        Assert.True(farm.Manager.HasNotification);
    }

    [Fact]
    public void AnimalsEatAllOfACropAtOnce()
    {
        using var farm = new TestFarm();
        var fed = new List<FarmCropFedSignal>();
        farm.Signals.Subscribe<FarmCropFedSignal>(fed.Add);
        farm.Inventory.Add(3, 1200);
        farm.Inventory.Add(3, 8800);
        Assert.Equal(new(3, 10_000, weight: 10, weightGrade: 1, gradeFill: 0), farm.Inventory.GetState(3));
        Assert.Equal(10_000, farm.Inventory.Feed(3));
        Assert.Equal(0, farm.Inventory.Feed(3));
        Assert.Equal([new(3, 10_000)], fed);
        Assert.Equal(10_000, farm.Saved.creature.fedWeightGrams);
    }

    [Theory]
    [InlineData(95, 15, 5)]
    [InlineData(30 * 60, 240, 0)] // it stops after a day
    [InlineData(29, 0, 29)]
    public void TheFarmMakesPinballsWhileThePlayerIsAway(int minutes, int balls, int minutesCarriedOn)
    {
        using var farm = new TestFarm();
        farm.Pinball.currentBall = 95;
        farm.Wait(minutes: minutes);
        Assert.Equal(balls, farm.Afk.GetState().claimable);

        farm.Afk.Claim();
        Assert.Equal(balls == 0 ? [] : [$"Pinball.Ball={balls}"], farm.Rewards.Select(reward => reward.reward)); // even above the limit
        Assert.Equal(0, farm.Afk.GetState().claimable);
        Assert.Equal(30 - minutesCarriedOn, farm.Afk.GetState().timeUntilNextPayout.TotalMinutes, tolerance: 0.01);
    }

    [Theory]
    [InlineData(100, FarmAfkClaimResult.BallLimitReached)]
    [InlineData(-1, FarmAfkClaimResult.Success)] // a full stock that was never touched
    public void WhoHasAllBallsHasToPlayFirst(int held, FarmAfkClaimResult result)
    {
        using var farm = new TestFarm();
        farm.Pinball.currentBall = held;
        farm.Wait(minutes: 90);
        Assert.Equal(result, farm.Afk.Claim());
    }

    [Theory]
    [InlineData(0, 2)]
    [InlineData(3, 2)]
    [InlineData(4, 5)]
    [InlineData(13, 5)]
    [InlineData(14, 10)]
    [InlineData(24, 15)]
    public void LaterChaptersMakeMorePinballs(int chapterIndex, int balls)
    {
        var settings = new FarmSettings { AfkRateTiers = [new() { FromChapter = 5 }, new() { FromChapter = 1, BallsPerInterval = 2 }] };
        Assert.Equal(balls, settings.GetAfkBallsPerInterval(chapterIndex));
    }

    [Fact]
    public void NoPinballsAreMadeBeforeThePlayerKnowsThem()
    {
        using var farm = new TestFarm(prepare: data => data.featureUnlock = new());
        farm.Wait(hours: 9);
        farm.Manager.ResolveClocks();
        Assert.Equal(FarmAfkClaimResult.Locked, farm.Afk.Claim());
        Assert.Equal(0, farm.Afk.GetState().claimable);
    }

    [Theory]
    [InlineData(2000, 1000, 2000)]
    [InlineData(251, 1000, 250)] // single precision
    [InlineData(500, 2, 1)]
    [InlineData(400, 2, 0)]
    public void FedCropsBringPointsForTheFarmPass(int grams, float pointsPerKilogram, int points)
    {
        using var farm = new TestFarm(TestFarm.Settings with { FeedPointsPerKilogram = pointsPerKilogram });
        farm.Inventory.Add(3, grams);
        farm.Inventory.Feed(3);
        Assert.Equal(points, farm.Pass.GetCurrentXp());
    }

    [Fact]
    public void AStepOfTheFarmPassIsTakenTogetherWithThoseBelow()
    {
        using var farm = new TestFarm();
        farm.Pass.AddPoints(350);
        Assert.Equal((2, true), (farm.Pass.GetCurrentLevel(), farm.Manager.HasNotification));
        farm.Pass.ClaimStep(2); // not reached
        Assert.Empty(farm.Rewards);
        farm.Pass.ClaimStep(1);
        farm.Pass.ClaimStep(0);
        var reward = Assert.Single(farm.Rewards);
        Assert.Equal((400, "farm_bp_free_1"), (RewardData.FromText(reward.reward).GetAmount(), reward.resourceInfo.sourceId));
        Assert.False(farm.Pass.HasUnclaimedRewards());
    }
}
