using Sproutmere.LuckyRoll;

namespace Sproutmere;

/// <summary>Small goals for each day and each week.</summary>
public sealed class MissionsInstaller : IInstaller
{
    public void Install(Bindings bindings)
    {
        bindings.Instance(MissionsRepository.Read());
        bindings.Single<MissionDraw>();
        bindings.Single<DailyMissionsManager>();
        bindings.Single<WeeklyMissionsManager>();
        bindings.Instance(LuckyRollQuestRepository.Read());
        bindings.Single<LuckyRollQuestManager>();
        bindings.Single<MissionsActivation>(); // after those who listen
    }
}
