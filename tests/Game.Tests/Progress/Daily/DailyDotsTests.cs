using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Tests;

/// <summary>A button of the menu calls exactly as long as something waits behind it.</summary>
public sealed class DailyDotsTests
{
    public static readonly TheoryData<string, Type, Action<TestGame>, Action<TestGame>> Reasons = new()
    {
        {
            "a mission of the day", typeof(MissionsMenuButton),
            game => Complete(Day(game).missions[0]),
            game => game.Service<DailyMissionsManager>().Claim(Day(game).missions[0])
        },
        {
            "a mission of the week", typeof(MissionsMenuButton),
            game => Complete(game.Data.missions.weeklyMissionSetStorage.missions[0]),
            game => game.Service<WeeklyMissionsManager>().Claim(game.Data.missions.weeklyMissionSetStorage.missions[0])
        },
        {
            "the reward for missions", typeof(MissionsMenuButton),
            game =>
            {
                Day(game).claimedRewards.Clear();
                Day(game).missions.ForEach(mission => mission.isClaimed = true);
            },
            game => game.Service<DailyMissionsManager>().ClaimAllMissionSetRewards()
        },
        {
            "the reward of the day", typeof(DailyRewardsMenuButton),
            game => game.Loop.Clock.Offset += TimeSpan.FromDays(1),
            game => game.Service<DailyRewardsManager>().Claim(isDoubled: false)
        },
        {
            "the free gift", typeof(DailyGiftsMenuButton),
            game => game.Loop.Clock.Offset += TimeSpan.FromHours(5),
            game => game.Service<DailyGiftsManager>().ClaimFree()
        },
    };

    [Theory]
    [MemberData(nameof(Reasons))]
    public void AReasonLightsItsDotUntilItIsGone(string reason, Type button, Action<TestGame> begin, Action<TestGame> end)
    {
        using var game = Start();
        game.Do(() => game.Service<DailyRewardsManager>().Claim(isDoubled: false));
        game.RunFrames(1);
        game.Do(game.Service<DailyGiftsManager>().ClaimFree);
        Day(game).claimedRewards = [0, 1, 2, 3];
        game.Data.missions.weeklyMissionSetStorage.claimedRewards = [0, 1, 2, 3];
        game.OpenMenu();
        var dot = game.Loop.Scene.Objects.SelectMany(thing => thing.FindAll<MenuButton>()).Single(button.IsInstanceOfType).Object.Find<Badge>();

        Assert.False(dot.IsActive);
        game.Do(() => begin(game));
        game.RunSeconds(0.5f);
        Assert.True(dot.IsActive, reason);
        game.Do(() => end(game));
        game.RunSeconds(0.3f);
        Assert.False(dot.IsActive, reason);
    }

    /// <summary>The window opens on the day, also for whoever was called because of the week.</summary>
    [Fact]
    public void TheWeekCallsFromItsTabUntilItsRewardIsTaken()
    {
        using var game = Start();
        var week = game.Service<WeeklyMissionsManager>();
        foreach (var mission in week.Missions)
            Complete(mission);
        var tab = game.Open<MissionsPopup>().Object.FindAll<Badge>().Single(badge => badge.IsActive);

        game.Do(() => week.Missions.ToList().ForEach(week.Claim));
        Assert.True(tab.IsActive);
        game.Do(week.ClaimAllMissionSetRewards);
        Assert.False(tab.IsActive);
    }

    private static TestGame Start()
    {
        var game = new TestGame();
        game.Do(() =>
        {
            while (game.Service<ChapterManager>().EndlessLevelIndex < 5)
                game.Service<ChapterManager>().ProgressNextLevel();
            game.Service<GameManager>().ChangeState(GameState.StandBy);
        });
        return game;
    }

    private static MissionSetStorage Day(TestGame game) => game.Data.missions.dailyMissionSetStorage;

    private static void Complete(MissionSave mission) => mission.progress = mission.goal;
}
