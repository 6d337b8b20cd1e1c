/*
 * Lists the states of the limited offers: bundles, chains and the offers that depend on the level
 * reached. Bundles and chains are shown through their section managers, after any change to the
 * save that the variant needs.
 */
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
        State<ShopChainOffersPopup>(Show<ShopChainOffersSectionManagerV1>),
        State<ShopChainOffersPopup>("bar", game =>
        {
            // The second version of the chain keeps its count in chainOffers2, the first in
            // chainOffers; each must be set before its popup is shown.
            game.Data.shop.chainOffers2.claimedCount = 3;
            Show<ShopChainOffersSectionManagerV2>(game);
        }),
        State<ShopChainOffersPopup>("hero-missing", game =>
        {
            // Leaves Tomato as the only unlocked hero, so a hero in the chain can be missing.
            game.Data.soldier.unlockeds = [SoldierType.Tomato];
            game.Data.shop.chainOffers.claimedCount = 2;
            Show<ShopChainOffersSectionManagerV1>(game);
        }),
        State<HeroCardOffersPopup>(ReachTimedOffers),
        State<MiniMidiMaxiPopup>(ReachTimedOffers),
        State<OneOrAllPopup>(ReachTimedOffers),
    ];

    /// <summary>Waits until all cards have come in.</summary>
    private static void Show<T>(SilentGame game) where T : ShopChainOffersSectionManager
    {
        game.Service<T>().ShowPopup();
        game.RunSeconds(1);
    }

    /// <summary>
    /// The level is set through the manager, not written into the save, and one value serves all
    /// three timed popups.
    /// </summary>
    private static void ReachTimedOffers(SilentGame game) => game.Service<ChapterManager>().EndlessLevelIndex = 31;

    /// <summary>
    /// A null name marks the plain state, as in the other lists.
    /// </summary>
    private static ScreenState Bundle(string name, ShopBundleOffersSectionItemType type) =>
        State<ShopBundleOfferPopup>(name, game => game.Service<ShopBundleOffersSectionManager>().Get(type).ShowPopup());
}
