namespace Sproutmere;

/// <summary>
/// A section of the shop page. It knows by itself when to show, and joins the page with a line in Program/Menu/ShopSections.cs.
/// </summary>
public interface IShopSectionView
{
    /// <summary>How much can be taken for nothing now. It is asked for while the page is closed, too.</summary>
    int GetClaimableCount();
}
