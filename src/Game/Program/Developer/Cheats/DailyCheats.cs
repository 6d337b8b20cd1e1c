namespace Sproutmere;

/// <summary>Cheats for what comes day by day.</summary>
public sealed class DailyCheats(DailyMissionsManager daily, WeeklyMissionsManager weekly, IStorage storage, SignalBus signalBus, GameLoop loop) : ICheats
{
    public (string Icon, string Name) Title => ("icons/calendar", "Daily");

    /// <summary>Whatever grows, fills up or ends does so.</summary>
    public void LetTimePass(int hours = 1) => loop.Clock.Offset += TimeSpan.FromHours(hours);

    public void ShowMissionsPopup() => loop.Scene.Popup<MissionsPopup>().Show();

    public void ResetMissions()
    {
        (storage.Data.missions.dailyMissionSetStorage, storage.Data.missions.weeklyMissionSetStorage) = (new(), new());
        signalBus.Fire(new MissionsActivationSignal());
    }

    public string CompleteDailyMission() => Complete(daily);

    public string CompleteWeeklyMission() => Complete(weekly);

    public void ResetDailyReward() => storage.Data.dailyRewards = new();

    public void IncrementDailyRewardDay() => storage.Data.dailyRewards.currentDay++;

    /// <summary>The next reward is ready at once.</summary>
    public void ResetDailyRewardClaimAt() => storage.Data.dailyRewards.claimedAt = default;

    private static string Complete(MissionsManager missions)
    {
        if (missions.Missions.FirstOrDefault(mission => !mission.IsCompleted) is not { } next)
            return "There is no mission left.";

        missions.Count<MissionSave>(next.type, mission => mission.goal - mission.progress);
        return null;
    }
}
