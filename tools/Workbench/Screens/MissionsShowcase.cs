/*
 * Fills the save with a daily and a weekly set of missions at mixed stages, and lists variants of
 * the missions popup that build on it. Create and the private Fill write type, goal, progress and
 * points into each mission, so a state only has to change what differs.
 */
using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>Missions in the middle of a day: some done, some claimed, and a reward to take.</summary>
internal sealed class MissionsShowcase : Showcase
{
    /// <summary>
    /// Read once for the class and shared by all missions created here.
    /// </summary>
    private static readonly MissionsRepository Rules = MissionsRepository.Read();

    public override IEnumerable<ScreenState> States =>
    [
        State<MissionsPopup>("weekly", game =>
        {
            game.Find<MissionsPopup>().Show();
            // The popup needs time to open before its weekly tab can be clicked.
            game.RunSeconds(0.5f);
            game.Click(LocalizationKey.weekly_missions);
            game.RunSeconds(1);
        }),
        State<MissionsPopup>("done", game =>
        {
            // Changes the daily set that Fill made instead of building another, so goals and types
            // stay the same.
            var missions = game.Data.missions.dailyMissionSetStorage;
            missions.claimedRewards = [0, 1, 2, 3];
            // Progress is raised to each mission's own goal, so 46 of 70 becomes 70 of 70.
            foreach (var mission in missions.missions)
                (mission.progress, mission.isClaimed) = (mission.goal, true);
        }),
    ];

    public override void Fill(Data data)
    {
        // Dates come from the game's clock, not the system's, so the sets are as old as the game
        // believes.
        var today = GameLoop.Current.Clock.Today;
        var missions = data.missions;
        missions.dailyMissionSetStorage = new()
        {
            startedAt = today,
            missions =
            [
                Create(MissionType.CompleteLevels, 2, 3, isClaimed: true), Create(MissionType.KillEnemies, 70, 46),
                Fill(
                    new KillEnemyWithHeroSave { requiredHeroType = SoldierType.Watermelon },
                    MissionType.KillEnemiesWithGivenHero, 10, 4),
                Create(MissionType.UpgradeHeroes, 3, 3, isClaimed: true), Create(MissionType.SelectPerkCards, 8, 8),
            ],
            claimedRewards = [0],
        };
        // Started three days ago, so the week is under way but not over.
        missions.weeklyMissionSetStorage = new()
        {
            startedAt = today.AddDays(-3),
            missions =
            [
                Create(MissionType.CompleteDailyMissions, 14, 8), Create(MissionType.CompleteBossWaves, 3, 3),
                Fill(
                    new PlayWithRangedAndMeleeHeroesSave { rangedHeroCount = 3, meleeHeroCount = 2 },
                    MissionType.PlayWithRangedAndMeleeHeroes, 8, 2),
                Create(MissionType.CollectSeedTokens, 4000, 2950), Create(MissionType.LoginXTimes, 4, 4, isClaimed: true),
            ],
        };
    }

    /// <summary>
    /// For missions without fields of their own; those with extra requirements are constructed by
    /// the caller and go straight to Fill.
    /// </summary>
    private static MissionSave Create(MissionType type, int goal, int progress, bool isClaimed = false) =>
        Fill(new() { isClaimed = isClaimed }, type, goal, progress);

    /// <summary>
    /// Changes the mission it is given and returns the same object, so it can stand inside a list.
    /// It leaves isClaimed alone.
    /// </summary>
    private static MissionSave Fill(MissionSave mission, MissionType type, int goal, int progress)
    {
        (mission.type, mission.goal, mission.progress) = (type, goal, progress);
        mission.rewardMissionPoint = Rules.RewardMissionPoint;
        return mission;
    }
}
