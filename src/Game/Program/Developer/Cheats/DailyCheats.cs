namespace Sproutmere;

/// <summary>Cheats for what comes day by day.</summary>
public sealed class DailyCheats(
    DailyMissionsManager daily, WeeklyMissionsManager weekly, DailyRewardsManager rewards, NotificationManager notifications,
    SignalBus signalBus, GameLoop loop) : ICheats
{
    public (string Icon, string Name) Title => ("icons/calendar", "Daily");

    /// <summary>Whatever grows, fills up or ends does so.</summary>
    public void LetTimePass(int hours = 1) => loop.Clock.Offset += TimeSpan.FromHours(hours);

    public void ShowMissionsPopup() => loop.Scene.Popup<MissionsPopup>().Show();

    public void ResetMissions() => signalBus.Fire(new ResetMissionsSignal());

    public string CompleteDailyMission() => Complete(daily);

    public string CompleteWeeklyMission() => Complete(weekly);

    public void ResetDailyReward() => rewards.ResetClaims();

    public void IncrementDailyRewardDay() => rewards.DebugIncrementDay();

    /// <summary>The next reward is ready at once.</summary>
    public void ResetDailyRewardClaimAt() => rewards.ResetClaimAt();

    /// <summary>All of the first month. A tap on one lets it be heard.</summary>
    public void ShowPlannedCalls()
    {
        var calls = notifications.Plan().ToDictionary(call => (object)$"{call.Time:d MMM HH:mm}", call => call.Text);
        loop.Scene.Popup<ChoicePopup>().Show("Planned calls", [.. calls.Keys], time => Toast.Show(LocalizationService.Get(calls[time])));
    }

    private static string Complete(MissionsManager missions) => missions.CompleteMission() ? null : "There is no mission left.";
}
