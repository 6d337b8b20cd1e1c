using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>Takes what the shop gives away, and spends gems on the best pack that they are enough for.</summary>
public sealed class ShopHabit : IHabit
{
    private const int LeastGems = 100; // smaller packs are not worth saving for

    public string Activity => "shop";

    public bool Follow(LivingPlayer player)
    {
        if (player.Service<ChapterManager>().EndlessLevelIndex < ShopSettings.OfTheGame.StartLevel)
            return false;

        var (packs, packages) = (player.Service<ShopPacksSectionManager>(), player.Service<ShopPackageManager>());
        var stall = player.Service<DailyOfferManager>();
        if (packs.Packs.FirstOrDefault(packs.CanClaimFree) is { } gift)
            player.Do(() => packs.TryPurchasePack(gift));
        else if (ShopSettings.OfTheGame.All.FirstOrDefault(packages.HasFree) is { } package)
            player.Do(() => packages.Take(package, "Live", onTaken: null));
        else if (stall.GetCurrentOffers().FirstOrDefault(IsPresent) is { } offer)
            player.Do(() => stall.TryPurchaseOffer(offer));
        else if (FindPack(player.Service<CurrencyManager>(), packs) is { } pack)
            player.Do(() => packs.TryPurchasePack(pack));
        else
            return false;
        return true;

        bool IsPresent(DailyOfferData offer) =>
            stall.GetDisplayClaimType(offer) == DailyOfferClaimType.Free && stall.IsOfferUnlocked(offer);
    }

    private static ShopPackSettings FindPack(CurrencyManager currencies, ShopPacksSectionManager packs) => packs.Packs
        .Where(pack => pack.cost.amount >= LeastGems && currencies.Has(pack.cost) && packs.IsUnlocked(pack) && packs.CountSalesLeft(pack) > 0)
        .MaxBy(pack => pack.cost.amount);
}
