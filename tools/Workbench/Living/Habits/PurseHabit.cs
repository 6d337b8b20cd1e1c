using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>Spends play money: on the battle pass first, then on what is offered at the time, and on gems.</summary>
/// <param name="daysBetween">Purchases.</param>
public sealed class PurseHabit(int daysBetween) : IHabit
{
    private int _nextDay = 1;

    public string Activity => "purse";

    public bool Follow(LivingPlayer player)
    {
        if (player.Today.day < _nextDay || player.Service<ChapterManager>().EndlessLevelIndex < ShopSettings.OfTheGame.StartLevel
            || FindWish(player) is not { } buy)
            return false;

        player.Do(buy);
        _nextDay = player.Today.day + daysBetween;
        return true;
    }

    private static Action FindWish(LivingPlayer player)
    {
        var (store, pass) = (player.Service<PurchaseService>(), player.Service<BattlePassManager>());
        if (pass.Tickets.LastOrDefault(ticket => !pass.IsOpen(ticket.Track) && store.CanPay(ticket.Product)) is { } ticket)
            return () => pass.Buy(ticket, () => { });

        var bundle = player.Service<ShopBundleOffersSectionManager>().Offers
            .Where(offer => offer.IsAvailable && store.CanPay(offer.Settings.product)).MaxBy(offer => offer.Settings.offerValue);
        if (bundle != null)
            return () => bundle.Buy();

        var gems = ShopSettings.OfTheGame.Gems.LastOrDefault(package => package.Product != InAppPurchaseProductType.None && store.CanPay(package.Product));
        return gems == null ? null : () => player.Service<ShopPackageManager>().Take(gems, "Live", onTaken: null);
    }
}
