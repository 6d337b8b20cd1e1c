using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>What is offered for a while.</summary>
internal sealed class OffersShowcase : Showcase
{
    public override IEnumerable<ScreenState> States =>
    [
        Bundle(null, ShopBundleOffersSectionItemType.StarterPack),
        Bundle("hero", ShopBundleOffersSectionItemType.PitayaUpgradePack),
        Bundle("unlocks", ShopBundleOffersSectionItemType.LeekDeal),
        Bundle("look", ShopBundleOffersSectionItemType.SkinPackCarrot1),
        Bundle("many", ShopBundleOffersSectionItemType.FullClassPack),
        State<ShopChainOffersPopup>(game => game.Service<ShopChainOffersSectionManagerV1>().ShowPopup()),
        State<ShopChainOffersPopup>("bar", game =>
        {
            game.Data.shop.chainOffers2.claimedCount = 3;
            game.Service<ShopChainOffersSectionManagerV2>().ShowPopup();
        }),
        State<ShopChainOffersPopup>("hero-missing", game =>
        {
            game.Data.soldier.unlockeds = [SoldierType.Tomato];
            game.Data.shop.chainOffers.claimedCount = 2;
            game.Service<ShopChainOffersSectionManagerV1>().ShowPopup();
        }),
        State<HeroCardOffersPopup>(ReachTimedOffers),
        State<MiniMidiMaxiPopup>(ReachTimedOffers),
        State<OneOrAllPopup>(ReachTimedOffers),
    ];

    private static void ReachTimedOffers(SilentGame game) => game.Service<ChapterManager>().EndlessLevelIndex = 31;

    private static ScreenState Bundle(string name, ShopBundleOffersSectionItemType type) =>
        State<ShopBundleOfferPopup>(name, game => game.Service<ShopBundleOffersSectionManager>().Get(type).ShowPopup());
}
