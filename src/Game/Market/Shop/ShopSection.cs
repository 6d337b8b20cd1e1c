namespace Sproutmere;

/// <summary>Where a section stands in the column of the shop.</summary>
/// <param name="Type">What leads to it; undefined for sections that are only met on the way.</param>
/// <param name="Object">Carries an <see cref="IShopSectionView"/>.</param>
public sealed record ShopSection(ShopSectionType Type, SceneObject Object)
{
    public IShopSectionView View { get; } = Object.Get<IShopSectionView>();

    public bool IsShown => Object.Active;
}

/// <summary>A tab of the shop: it leads to the first of some sections, and is lit while one of them is in view.</summary>
public sealed record ShopTab(string Icon, params IReadOnlyList<ShopSection> Sections);
