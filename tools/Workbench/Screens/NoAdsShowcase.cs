/*
 * Shows the shop's no-ads section, using the section helper of ArtifactShowcase.
 */
namespace Sproutmere.Workbench;

internal sealed class NoAdsShowcase : Showcase
{
    public override IEnumerable<ScreenState> States =>
    [
        StateIn<NoAdsShopSectionView>(null, game => ArtifactShowcase.ShowSection(game, NoAdsShopSectionView.Template())),
    ];
}
