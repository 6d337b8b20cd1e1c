using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>The third day of the calendar, and the second gift.</summary>
internal sealed class DailyShowcase : Showcase
{
    public override IEnumerable<ScreenState> States =>
    [
        State<DailyRewardsPopupView>("waiting", game => game.Data.dailyRewards.claimedAt = game.Loop.Clock.UtcNow.AddHours(-5)),
        State<DailyRewardsPopupView>("last-day", game => game.Data.dailyRewards.currentDay = 7),
        State<DailyGiftRVPopup>("taken", game =>
        {
            game.Data.dailyGiftRv.currentIndex = 4;
            game.Data.dailyGiftRv.freeClaimedAt = game.Loop.Clock.UtcNow.AddHours(-1);
        }),
    ];

    public override void Fill(Data data)
    {
        var now = GameLoop.Current.Clock.UtcNow;
        data.dailyRewards = new() { currentDay = 3, claimedAt = now.AddDays(-2) };
        data.dailyGiftRv = new() { startedAt = now.AddHours(-4), level = 15, currentIndex = 1 };
    }
}
