namespace Sproutmere;

/// <summary>What the shop offers, from top to bottom: one line for a section, within the tab that leads to it.</summary>
internal static class ShopSections
{
    public static SceneObject Template() => ShopContentView.Template(
        new("icons/offer/daily"), // what changes from day to day: offers, chains, bundles
        new("icons/pack/rare",
            new(ShopSectionType.Artifacts, ArtifactShopSectionView.Template().Get<ArtifactShopSectionView>()),
            new(ShopSectionType.RuneChests, RuneChestShopSectionView.Template().Get<RuneChestShopSectionView>())));
}
