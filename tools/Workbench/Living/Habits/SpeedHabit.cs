using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>Lets battles run faster whenever that costs nothing but an ad.</summary>
public sealed class SpeedHabit : IHabit
{
    public string Activity => "ads";

    public bool Follow(LivingPlayer player)
    {
        var speed = player.Service<GameSpeedManager>();
        speed.Check();
        if (speed.IsActive || player.Service<ChapterManager>().EndlessLevelIndex < player.Service<FirstLevels>().GameSpeed)
            return false;

        if (!speed.HasFree())
            return speed.HasAd() && player.TryWatchAd(RewardedAdUnits.GAME_SPEED, speed.TakeForAd);

        player.Do(speed.TakeFree);
        return true;
    }
}
