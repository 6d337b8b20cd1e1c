namespace Sproutmere;

/// <summary>What waits for the player each day: a calendar of rewards, and gifts.</summary>
public sealed class DailyInstaller : IInstaller
{
    public void Install(Bindings bindings)
    {
        bindings.Instance(DailyRewardsSettings.Read());
        bindings.Single<DailyRewardsManager>();
        bindings.Instance(DailyGiftRVRepository.Read());
        bindings.Single<DailyGiftsManager>();
    }
}
