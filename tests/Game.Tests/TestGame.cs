using Sproutmere.Workbench;
using TobHelper;

namespace Sproutmere.Tests;

/// <summary>
/// The game as a test plays it:
/// <code>
/// using var game = new TestGame();
/// var popup = game.Open&lt;WarningPopup&gt;();
/// game.Click(LocalizationKey.back);
/// </code>
/// </summary>
public sealed class TestGame(Action<Data> prepare = null, string savedGame = null, bool isForDevelopers = false)
    : SilentGame(prepare, savedGame, isForDevelopers: isForDevelopers)
{
    /// <summary>What some rewards hold of a currency.</summary>
    public static int Sum(IEnumerable<RewardData> rewards, CurrencyType currency) =>
        rewards.Where(reward => reward.type == RewardType.Currency && reward.currency.currency.type == currency).Sum(reward => reward.GetAmount());

    /// <summary>Clicks the price of something that is sold for play money.</summary>
    public void ClickPrice(InAppPurchaseProductType product) => Click(Service<PurchaseService>().GetPriceText(product));

    /// <summary>New players are led past the menu. This one is not, and has been on the map since.</summary>
    public void WinFirstLevel() => Do(() =>
    {
        var chapters = Service<ChapterManager>();
        chapters.ProgressNextLevel();
        chapters.TryTakeStepOnMap();
    });
}
