using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>What is offered for a while.</summary>
internal sealed class OffersShowcase : Showcase
{
    public override IEnumerable<ScreenState> States =>
    [
        Bundle(null, InAppPurchaseProductType.StarterPack),
        Bundle("hero", InAppPurchaseProductType.PitayaUpgradePack),
        Bundle("unlocks", InAppPurchaseProductType.LeekDeal),
        Bundle("look", InAppPurchaseProductType.SkinPackCarrot1),
        Bundle("many", InAppPurchaseProductType.FullClassPack),
        State<ShopChainOffersPopup>(game => game.Service<FirstChainOffersManager>().ShowPopup()),
        State<ShopChainOffersPopup>("bar", game =>
        {
            game.Data.shop.chainOffers2.claimedCount = 3;
            game.Service<SecondChainOffersManager>().ShowPopup();
        }),
        State<HeroCardOffersPopup>(_ => { }),
        State<MiniMidiMaxiPopup>(_ => { }),
        State<OneOrAllPopup>(_ => { }),
    ];

    private static ScreenState Bundle(string name, InAppPurchaseProductType product) =>
        State<ShopBundleOfferPopup>(name, game => game.Service<ShopBundleOffersSectionManager>().Get(product).ShowPopup());
}
