/*
 * Opens the shop page at its sections and in special situations, such as a newcomer's or after the
 * free offers were taken. Each page state first changes the save if it has to, then goes through
 * RuneShowcase.OpenPage to the shop tab, and scrolls last. OpenScrolling stands apart from the
 * states: it returns a running game whose list keeps moving.
 */
using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Workbench;

internal sealed class ShopShowcase : Showcase
{
    public override IEnumerable<ScreenState> States =>
    [
        StateIn<CombinedShopContentView>(null, OpenPage),
        StateIn<CombinedShopContentView>("cards", game => OpenPage(game, ShopSectionType.WildCards)),
        StateIn<CombinedShopContentView>("runes", game => OpenPage(game, ShopSectionType.RuneChests)),
        StateIn<CombinedShopContentView>("gems", game => OpenPage(game, ShopSectionType.Gems)),
        StateIn<CombinedShopContentView>("end", game => OpenPage(game, ShopSectionType.SpeedUps)),
        StateIn<CombinedShopContentView>("dice", game =>
        {
            // Has to be unlocked before the page opens, so that the page is built with it.
            game.Data.featureUnlock.Get(GameFeature.LuckyRoll).isUnlocked = true;
            OpenPage(game);
            game.Do(() => game.Find<CombinedShopContentView>().Object.Find<ScrollView>().NormalizedPosition = new(0, 0));
        }),
        StateIn<CombinedShopContentView>("newcomer", game =>
        {
            game.Data.soldier.unlockeds = [SoldierType.Tomato];
            game.Data.currency.currencies.Clear();
            OpenPage(game, ShopSectionType.WildCards);
        }),
        StateIn<CombinedShopContentView>("waiting", game =>
        {
            var now = game.Loop.Clock.UtcNow;
            foreach (var package in ShopSettings.OfTheGame.Gems.Concat(ShopSettings.OfTheGame.Seeds))
            {
                // Replaces the package's record. The free purchase is noted with the day, the
                // rewarded one with the moment, both by the game's clock.
                game.Data.shop.packages[package.Id] =
                    new() { lastFreePurchaseAt = game.Loop.Clock.Today, lastRewardedPurchaseAt = now, purchaseCount = 1 };
            }

            OpenPage(game, ShopSectionType.Gems);
        }),
        State<NotEnoughGemPopup>("large", game => game.Find<NotEnoughGemPopup>().ConfigureForConversionOffer(600)),
    ];

    /// <summary>The page is scrolled without an end.</summary>
    internal static SilentGame OpenScrolling()
    {
        // The caller owns this game and has to dispose it.
        var game = SilentGame.Played(LocalizationLanguage.en);
        OpenPage(game);
        var list = game.Find<CombinedShopContentView>().Object.Find<ScrollView>();
        // Yoyo runs from 1 to 0 and back again, so the list turns round at its ends instead of
        // jumping.
        game.Do(() => list.Animate(1, 0, 8, place => list.NormalizedPosition = new(0, place)).Loops(-1, LoopType.Yoyo));
        return game;
    }

    private static void OpenPage(SilentGame game) => RuneShowcase.OpenPage(game, TabContentType.Shop);

    private static void OpenPage(SilentGame game, ShopSectionType section)
    {
        OpenPage(game);
        // The section can only be focused once the page is there; the half second after it gives
        // the list time to move.
        game.Do(() => game.Find<CombinedShopContentView>().FocusToSection(section));
        game.RunSeconds(0.5f);
    }
}
