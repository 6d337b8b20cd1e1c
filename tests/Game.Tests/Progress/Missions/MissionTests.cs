using System.Globalization;
using Sproutmere.Engine;
using Sproutmere.Workbench;
using TobHelper;

namespace Sproutmere.Tests;

public sealed class MissionTests
{
    [Theory]
    [InlineData(100, 5, new[] { 15, 35, 50, 65, 85 })]
    [InlineData(100, 4, new[] { 20, 40, 60, 80 })]
    [InlineData(50, 3, new[] { 10, 25, 40 })] // halves go to the even neighbour
    [InlineData(30, 4, new[] { 5, 10, 20, 25 })]
    [InlineData(10, 4, new[] { 5, 10, 15, 20 })]
    public void RewardsNeedEqualPartsOfAllPoints(int points, int rewards, int[] goals) =>
        Assert.Equal(goals, MissionPlan.GetRewardGoals(rewards, points));

    /// <summary>The third mission brings the second of five rewards.</summary>
    [Fact]
    public void WhatMissionsHaveBroughtIsNotLostOverNight()
    {
        string saved;
        using (var game = Start())
        {
            foreach (var mission in game.Data.missions.dailyMissionSetStorage.missions.Take(3))
                mission.progress = mission.goal;
            saved = game.Close();
        }

        using var next = new TestGame(_ => SetClock(24), saved);
        var rewards = MissionsRepository.Read().Daily.GetRewards(0);
        var kept = next.Data.rewards.pending.Where(promise => promise.isKept && promise.resourceInfo.from == ResourceFrom.DailyMissions);
        Assert.Equal(rewards.Take(kept.Count()).Select(reward => reward.type), kept.Select(promise => RewardData.FromText(promise.reward).type));
        Assert.NotEmpty(kept);
    }

    [Theory]
    [InlineData(0, 0, "2026-03-01")]
    [InlineData(13.9, 0, "2026-03-01")]
    [InlineData(14.1, 1, "2026-03-02")] // the player was there at ten, so that is past midnight
    [InlineData(24 * 9, 1, "2026-03-10")] // however long he was away, he misses no missions
    public void ThereAreNewMissionsAfterMidnight(double hours, int day, string start)
    {
        string saved;
        using (var game = Start())
            saved = game.Close();

        using var next = new TestGame(_ => SetClock(hours), saved);
        var missions = next.Data.missions.dailyMissionSetStorage;
        Assert.Equal((day, DateOnly.Parse(start, CultureInfo.InvariantCulture)), (missions.currentTimeIntervalIndex, missions.startedAt));
        Assert.Equal(5, missions.missions.Count);
        Assert.Equal(hours > 24 * 7 ? 1 : 0, next.Data.missions.weeklyMissionSetStorage.currentTimeIntervalIndex);
    }

    [Fact]
    public void InAWindowThatStaysOpenOldMissionsWaitForWhoHasEarnedSomething()
    {
        using var game = Start();
        var daily = game.Service<DailyMissionsManager>();
        var (first, second) = (daily.Missions[0], daily.Missions[1]);
        first.progress = first.goal;
        game.Loop.Clock.Offset += TimeSpan.FromDays(1);
        game.RunFrames(2);
        Assert.Equal(first, daily.Missions[0]);

        game.Do(() => daily.Claim(first));
        game.RunFrames(2);
        Assert.Equal(first, daily.Missions[0]); // its points have brought a reward
        game.Do(daily.ClaimAllMissionSetRewards);
        game.RunFrames(2);
        Assert.DoesNotContain(second, daily.Missions);
        Assert.True(daily.RemainingTime > TimeSpan.Zero);
    }

    [Fact]
    public void AClockThatIsSetBackNeitherBringsNewMissionsNorHoldsThemBack()
    {
        using var game = Start();
        var daily = game.Service<DailyMissionsManager>();
        var first = daily.Missions[0];
        game.Loop.Clock.Offset -= TimeSpan.FromDays(100);
        game.RunFrames(2);
        Assert.Equal(first, daily.Missions[0]);
        Assert.InRange(daily.RemainingTime.TotalDays, 0, 1);
    }

    [Fact]
    public void PointsBringEachRewardOnceEvenIfTheGameIsClosedMeanwhile()
    {
        var game = Start();
        var gems = game.Service<CurrencyManager>().Get(CurrencyType.Gem);
        game.Open<MissionsPopup>();
        foreach (var mission in game.Data.missions.dailyMissionSetStorage.missions.Take(4))
            mission.progress = mission.goal;
        game.Do(() => game.Signals.Fire(new MissionUpdateSignal()));
        for (var i = 0; i < 3; i++) // the last button takes the fourth one, too
        {
            game.Click(LocalizationKey.claim);
            game.RunSeconds(0.5f); // the next one slides to its place
        }

        game.Click(LocalizationKey.claim_all);
        game.RunFrames(2);
        using var next = new TestGame(_ => SetClock(), game.Close());
        next.Open(new SceneTemplate("Another", () => []));
        Assert.Equal(gems + TestGame.Sum(MissionsRepository.Read().Daily.GetRewards(0), CurrencyType.Gem), next.Service<CurrencyManager>().Get(CurrencyType.Gem));
        next.Do(next.Service<DailyMissionsManager>().ClaimAllMissionSetRewards);
        next.RunSeconds(1);
        Assert.False(next.Find<PopupRewardsClaimed>().Shown);
        game.Dispose();
    }

    [Fact]
    public void WhatThePlayerDoesCountsForTheDayAndTheWeek()
    {
        using var game = Start();
        var missions = game.Data.missions;
        Assert.Equal((1, 1), Count(MissionType.CompleteLevels, new StageEndedSignal(true, 3, null)));
        Assert.Equal((0, 0), Count(MissionType.CompleteLevels, new StageEndedSignal(false, 3, "Base")));
        Assert.Equal((12, 12), Count(MissionType.CollectSeedTokens, Get(CurrencyType.SeedToken, 12.9f)));
        Assert.Equal((0, 0), Count(MissionType.CollectSeedTokens, Get(CurrencyType.SeedToken, -5)));
        Assert.Equal((0, 0), Count(MissionType.CollectSeedTokens, Get(CurrencyType.Gem, 5)));
        Assert.Equal((0, 0), Count(MissionType.CompleteBossWaves, new WaveEndedSignal(2, false)));
        Assert.Equal((1, 1), Count(MissionType.CompleteBossWaves, new WaveEndedSignal(2, true)));
        Assert.Equal((0, 0), Count(MissionType.WinPvPMatches, new StageEndedSignal(true, 3, null)));
        Assert.Equal((0, 0), Count(MissionType.CompleteWaves, new WaveEndedSignal(0, false, isLost: true)));

        var (hero, foes) = Skirmish.Begin(game).AddWithFoes(SoldierType.Mandrake);
        Assert.Equal((1, 1), Count(MissionType.KillEnemies, new SoldierKilledSignal(foes[0], hero)));
        Assert.Equal((0, 0), Count(MissionType.KillEnemies, new SoldierKilledSignal(hero, hero))); // it explodes

        Assert.Equal((1, 1), Count(MissionType.StartFightXTimes, new GameStateSignal(GameState.Playing)));
        game.Data.levelProgress.HasActiveGame = true;
        Assert.Equal((0, 0), Count(MissionType.StartFightXTimes, new GameStateSignal(GameState.Playing)));

        static CurrencyChangedSignal Get(CurrencyType currency, float amount) => new(currency, amount, amount, default);

        (int, int) Count<T>(MissionType type, T signal)
        {
            var (day, week) = (Give(missions.dailyMissionSetStorage, type), Give(missions.weeklyMissionSetStorage, type));
            game.Do(() => game.Signals.Fire(signal));
            return (day.progress, week.progress);
        }
    }

    [Fact]
    public void ALossBreaksARowOfWinsUntilItIsLongEnough()
    {
        using var game = Start();
        var mission = Give(game.Data.missions.dailyMissionSetStorage, MissionType.ConsecutiveWins, goal: 3);
        var rows = "WWLWWWLW".Select(end =>
        {
            game.Do(() => game.Signals.Fire(new StageEndedSignal(end == 'W', 3, end == 'W' ? null : "Base")));
            return mission.progress;
        });
        Assert.Equal([1, 2, 0, 1, 2, 3, 3, 3], rows);
    }

    [Fact]
    public void ACompletedMissionBringsPointsForTheBattlePassOnce()
    {
        using var game = Start(FirstLevels.Read().BattlePass);
        game.Data.missions.weeklyMissionSetStorage.missions.Clear();
        Give(game.Data.missions.dailyMissionSetStorage, MissionType.CompleteWaves, goal: 2);
        var points = Enumerable.Range(0, 4).Select(_ =>
        {
            game.Do(() => game.Signals.Fire(new WaveEndedSignal(1, false)));
            return game.Data.battlePass.currentXp;
        });
        var worth = BattlePassSettings.Read().pointSources[BattlePassPointEventType.DailyTask];
        Assert.Equal([0, worth, worth, worth], points);
    }

    [Fact]
    public void EachHeroCountsOnceAlsoAfterARestart()
    {
        string saved;
        using (var game = Start())
        {
            Give(game.Data.missions.dailyMissionSetStorage, new UpgradeDifferentHeroesSave(), MissionType.UpgradeDifferentHeroes);
            game.Do(() => game.Signals.Fire(new SoldierUpgradedSignal(SoldierType.Tomato, 2, "")));
            saved = game.Close();
        }

        using var next = new TestGame(_ => SetClock(), saved);
        var mission = next.Data.missions.dailyMissionSetStorage.missions[0];
        next.Do(() => next.Signals.Fire(new SoldierUpgradedSignal(SoldierType.Tomato, 3, "")));
        Assert.Equal(1, mission.progress);
        next.Do(() => next.Signals.Fire(new SoldierUpgradedSignal(SoldierType.Carrot, 2, "")));
        Assert.Equal(2, mission.progress);
    }

    [Fact]
    public void ADayOnTheFarmCountsOnceHoweverOftenThePlayerComes()
    {
        using var game = Start();
        var mission = game.Data.missions.weeklyMissionSetStorage.missions.OfType<LoginXTimesSave>().Single();
        Assert.Equal(1, mission.progress);
        game.Do(() => game.Signals.Fire(new GameStateSignal(GameState.StandBy)));
        Assert.Equal(1, mission.progress);
        game.Loop.Clock.Offset += TimeSpan.FromDays(1);
        game.Do(() => game.Signals.Fire(new GameStateSignal(GameState.StandBy)));
        Assert.Equal(2, mission.progress);
    }

    [Fact]
    public void MissionsOfANewerVersionAreLeftOut()
    {
        string saved;
        using (var game = Start())
        {
            game.Data.missions.dailyMissionSetStorage.missions[2].type = (MissionType)999;
            saved = game.Close();
        }

        using var next = new TestGame(_ => SetClock(), saved);
        next.Open<MissionsPopup>();
        Assert.Equal(4, next.Service<DailyMissionsManager>().Missions.Count);
    }

    /// <summary>A newcomer, and somebody with all heroes, over many weeks.</summary>
    [Theory]
    [InlineData(2)]
    [InlineData(5)]
    [InlineData(27)]
    public void EveryMissionCanBeMet(int heroCount)
    {
        using var game = Start();
        var heroes = game.Service<SoldierRepository>().Infos.Select(info => info.type).Take(heroCount).ToArray();
        game.Do(() =>
        {
            foreach (var hero in heroes)
                game.Service<SoldierManager>().Unlock(hero, default, out _);
        });

        var (draw, repository) = (game.Service<MissionDraw>(), game.Service<MissionsRepository>());
        foreach (var plan in (MissionPlan[])[repository.Daily, repository.Weekly])
        {
            for (var index = 0; index < 60; index++)
            {
                var missions = draw.Draw(plan, index);
                Assert.Equal(5, missions.DistinctBy(mission => mission.type).Count());
                Assert.DoesNotContain(missions, mission => mission.type == MissionType.WinPvPMatches);
                Assert.All(missions, CheckHeroes);
            }
        }

        void CheckHeroes(MissionSave mission)
        {
            if (mission is PlayWithNewHeroesSave or UpgradeDifferentHeroesSave)
                Assert.InRange(mission.goal, 1, heroCount);
            if (mission is KillEnemyWithHeroSave { requiredHeroType: var hero })
                Assert.Contains(hero, heroes);
            if (mission is PlayWithRangedAndMeleeHeroesSave lineUp)
            {
                var settings = heroes.Select(game.Service<SoldierManager>().GetSettings);
                var ranged = settings.Count(hero => hero.attackType == AttackType.Ranged);
                Assert.Equal(5, lineUp.rangedHeroCount + lineUp.meleeHeroCount);
                Assert.InRange(lineUp.rangedHeroCount, 1, ranged);
                Assert.InRange(lineUp.meleeHeroCount, 1, heroCount - ranged);
            }
        }
    }

    private static readonly DateTime Morning = new(2026, 3, 1, 10, 0, 0, DateTimeKind.Utc);

    /// <summary>A player who has just got missions.</summary>
    private static TestGame Start(int level = 5)
    {
        var game = new TestGame(_ => SetClock());
        game.Do(() =>
        {
            while (game.Service<ChapterManager>().EndlessLevelIndex < level)
                game.Service<ChapterManager>().ProgressNextLevel();
            game.Service<GameManager>().ChangeState(GameState.StandBy);
        });
        return game;
    }

    private static void SetClock(double hours = 0)
    {
        GameLoop.Current.Clock.Zone = TimeZoneInfo.Utc;
        GameLoop.Current.Clock.SetUtc(Morning.AddHours(hours));
    }

    private static MissionSave Give(MissionSetStorage set, MissionType type, int goal = 100) => Give(set, new(), type, goal);

    private static MissionSave Give(MissionSetStorage set, MissionSave mission, MissionType type, int goal = 100)
    {
        (mission.type, mission.goal) = (type, goal);
        set.missions = [mission];
        return mission;
    }
}
