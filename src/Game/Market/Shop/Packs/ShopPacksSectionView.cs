using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>The seed packs in the shop.</summary>
public sealed class ShopPacksSectionView : Component, IShopSectionView
{
    private Grid _itemContainer;
    private ShopPacksSectionManager _manager;

    public static SceneObject Template() => Ui.View<ShopPacksSectionView>(view => Ui.ShopSection(
        "icons/pack/rare", shop_packs, Ui.InfoButton(shop_packs, shop_packs_info),
        view._itemContainer = Ui.Grid(3, 26))).Object;

    public void Construct(ShopPacksSectionManager manager) => _manager = manager;

    /// <summary>Free packs and, until the player has noticed them, packs for an ad.</summary>
    public int GetClaimableCount() => _manager.Packs.Count(pack => _manager.CanClaimFree(pack) || _manager.ShouldNotifyRewardedAd(pack));

    protected override void OnCreated()
    {
        foreach (var pack in _manager.Packs)
            _itemContainer.With(ShopPacksSectionItemView.Template(pack));
    }
}
