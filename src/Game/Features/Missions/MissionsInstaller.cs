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
        bindings.Single<MissionsActivation>(); // after those who listen
    }
}
