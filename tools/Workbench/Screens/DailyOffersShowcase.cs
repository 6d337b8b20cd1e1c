using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Workbench;

internal sealed class DailyOffersShowcase : Showcase
{
    public override IEnumerable<ScreenState> States =>
    [
        StateIn<DailyOffersSectionView>(null, Show),
        StateIn<DailyOffersSectionView>("taken", game =>
        {
            game.Data.soldier.unlockeds = [SoldierType.Carrot];
            game.Do(() =>
            {
                var stall = game.Service<DailyOfferManager>();
                foreach (var offer in stall.GetCurrentOffers().Where(stall.IsOfferUnlocked))
                    (offer.freeClaimsUsed, offer.rewardedClaimsUsed, offer.currencyClaimsUsed) = (1, 1, offer.amount % 2 == 0 ? 9 : 0);
            });
            Show(game);
        }),
        StateIn<DailyOffersSectionView>("swapped", game =>
        {
            Show(game);
            game.Do(game.Service<DailyOfferManager>().Refresh);
        }),
        StateIn<ShopPacksSectionView>(null, game => ArtifactShowcase.ShowSection(game, ShopPacksSectionView.Template())),
        StateIn<ShopPacksSectionView>("taken", game =>
        {
            game.Data.chapters.endlessChapterIndex = 3;
            var now = game.Loop.Clock.UtcNow;
            game.Data.shop.shopPacksSectionStorage.packDataSaves =
            [
                new() { type = ShopPackSectionProductType.ShopPackSectionProduct1, lastFreeRewardClaimTime = now },
                new() { type = ShopPackSectionProductType.ShopPackSectionProduct2, lastRewardedAdPurchaseTime = now },
            ];
            ArtifactShowcase.ShowSection(game, ShopPacksSectionView.Template());
        }),
    ];

    private static void Show(SilentGame game) => ArtifactShowcase.ShowSection(game, DailyOffersSectionView.Template());
}
