namespace Sproutmere;

/// <summary>A section of the shop with packages that are always there. It is gone when the player can use none of them.</summary>
public sealed class ShopPackagesSectionView : Component, IShopSectionView
{
    private static readonly Vector2 Gap = new(26, 16);

    private IReadOnlyList<ShopPackage> _packages;
    private ShopPackageManager _manager;

    /// <param name="info">What the goods are for, where their name doesn't tell.</param>
    /// <param name="source">What reports call the section.</param>
    /// <param name="columns">Four have room for short names only.</param>
    /// <param name="height">Makes them tall cards, with room for a word below the picture.</param>
    public static ShopPackagesSectionView Template(
        string icon, LocalizationKey title, LocalizationKey? info, IReadOnlyList<ShopPackage> packages, string source, int columns,
        float? height) =>
        Ui.View<ShopPackagesSectionView>(view =>
        {
            view._packages = packages;
            var width = (Ui.ShopWidth - Gap.X * (columns - 1)) / columns;
            var grid = Ui.Grid(columns, 0, [.. packages.Select(package => height is { } tall
                ? ShopPackageView.UprightTemplate(package, source, tall).Width(width).Object
                : ShopPackageView.Template(package, source, width).Object)]);
            grid.Spacing = Gap;
            return Ui.ShopSection(icon, title, null, info is { } sentence ? Ui.Sentence(sentence, 32) : null, grid);
        });

    public void Construct(ShopPackageManager manager, SignalBus signalBus)
    {
        _manager = manager;
        signalBus.Subscribe<RewardClaimedSignal>(_ => Refresh());
    }

    public int GetClaimableCount() => _packages.Count(_manager.HasFree);

    protected override void OnEnabled() => Refresh();

    private void Refresh() => Object.Active = _packages.Any(_manager.IsOffered);
}
