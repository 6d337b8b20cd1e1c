using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>Takes the free gift of the hour and the reward of the day.</summary>
public sealed class GiftsHabit : IHabit
{
    public string Activity => "gifts";

    public bool Follow(LivingPlayer player)
    {
        var (gifts, rewards) = (player.Service<DailyGiftsManager>(), player.Service<DailyRewardsManager>());
        if (gifts.IsActive && gifts.HasFree)
            player.Do<DailyGiftRVPopup>(gifts.ClaimFree);
        else if (rewards.Activated && rewards.IsRewardReady)
            player.Do<DailyRewardsPopupView>(() => rewards.Claim(isDoubled: false));
        else
            return false;
        return true;
    }
}
