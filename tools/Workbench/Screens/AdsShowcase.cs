using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Workbench;

internal sealed class AdsShowcase : Showcase
{
    public override IEnumerable<ScreenState> States =>
    [
        State<StoreConfirmCard>(game => Ask(game, InAppPurchaseProductType.GemPackage4)),
        State<StoreConfirmCard>("poor", game => Ask(game, InAppPurchaseProductType.GemPackage6)),
        State<NoAdsPopup>(game => game.Find<NoAdsPopup>().Show(NoAdsOfferType.NoAdsPack2, null)),
        State<NoAdsPopup>("alone", game => game.Find<NoAdsPopup>().Show(NoAdsOfferType.NoAdsPack1, null)),
    ];

    private static void Ask(SilentGame game, InAppPurchaseProductType product) =>
        game.Find<StoreConfirmCard>().Ask(product, "500 gems", Art.Get("icons/gem-heap"), _ => { });
}
