using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>What the shop offers, from top to bottom: one line for a section, within the tab that leads to it.</summary>
internal static class ShopSections
{
    private const int OfferTabs = 2; // the first ones; the others sell currencies and such

    private static ShopSettings Goods => ShopSettings.OfTheGame;

    private static IReadOnlyList<ShopTab> Tabs =>
    [
        new("icons/offer/daily", // what changes from day to day: offers, chains, bundles
            new ShopSection(ShopSectionType.DailyOffers, DailyOffersSectionView.Template()),
            new ShopSection(ShopSectionType.ChainOffers, ShopChainOffersSectionView.Template()),
            new ShopSection(ShopSectionType.Bundles, ShopBundleOffersSectionView.Template())),
        new("icons/pack/rare",
            new ShopSection(ShopSectionType.Packs, ShopPacksSectionView.Template()),
            Packages(ShopSectionType.WildCards, "icons/card/universal-legendary", shop_wild_cards, Goods.WildCards),
            new ShopSection(ShopSectionType.Artifacts, ArtifactShopSectionView.Template()),
            new ShopSection(ShopSectionType.RuneChests, RuneChestShopSectionView.Template()),
            new ShopSection(ShopSectionType.NoAds, NoAdsShopSectionView.Template()),
            new ShopSection(ShopSectionType.Undefined, ShopTreasureHarvestSectionView.Template())),
        new("icons/pile/gem-2", Packages(ShopSectionType.Gems, "icons/pile/gem-2", shop_gems, Goods.Gems)),
        new("icons/seed-token", Packages(ShopSectionType.Seeds, "icons/seed-token", shop_seed_tokens, Goods.Seeds)),
        new("icons/tool", Packages(ShopSectionType.Tools, "icons/tool", shop_tools, Goods.Tools)),
        new("icons/skip-it",
            Packages(ShopSectionType.SkipIts, "icons/skip-it", shop_skip_its, Goods.SkipIts, skip_its_info, columns: 4),
            Packages(ShopSectionType.SpeedUps, "icons/speed-up", shop_speed_ups, Goods.SpeedUps, speed_up_info, source: "Shop"),
            Packages(ShopSectionType.Undefined, "icons/dice", shop_dice, Goods.Dice, columns: 4, height: 350, source: "ShopDiceSection")),
    ];

    public static SceneObject Template()
    {
        var tabs = Tabs;
        return Goods.HasTwoPages
            ? CombinedShopContentView.Template([Join(tabs.Take(OfferTabs)), Join(tabs.Skip(OfferTabs))], hasPages: true)
            : CombinedShopContentView.Template(tabs);
    }

    private static ShopTab Join(IEnumerable<ShopTab> tabs) => new(tabs.First().Icon, [.. tabs.SelectMany(tab => tab.Sections)]);

    private static ShopSection Packages(
        ShopSectionType type, string icon, LocalizationKey title, IReadOnlyList<ShopPackage> packages, LocalizationKey? info = null,
        int columns = 3, float? height = null, string source = null) =>
        new(type, ShopPackagesSectionView.Template(icon, title, info, packages, source ?? $"Shop{type}Section", columns, height));
}
