using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>Turns completed missions into points, and points into rewards.</summary>
public sealed class MissionsHabit : IHabit
{
    public string Activity => "missions";

    public bool Follow(LivingPlayer player) => TryClaim<DailyMissionsManager>(player) | TryClaim<WeeklyMissionsManager>(player);

    private static bool TryClaim<T>(LivingPlayer player) where T : MissionsManager
    {
        var missions = player.Service<T>();
        if (missions.ClaimableMissionsCount == 0 && !missions.IsAnyMissionSetRewardClaimable)
            return false;

        player.Do<MissionsPopup>(() =>
        {
            foreach (var mission in missions.Missions.Where(mission => mission.IsClaimable).ToArray())
                missions.Claim(mission);
            missions.ClaimAllMissionSetRewards();
        });
        return true;
    }
}
