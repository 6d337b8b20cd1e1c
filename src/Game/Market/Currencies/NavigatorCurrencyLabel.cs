namespace TobHelper;

/// <summary>Leads from a counter to the shop for its currency. If the scene has no shop, the button is hidden.</summary>
public sealed class NavigatorCurrencyLabel(CurrencyType type, BaseButton button) : Component
{
    private CombinedShopContentView _shop;

    public void Construct(CombinedShopContentView shop = null)
    {
        _shop = shop;
        button.Object.Active = shop != null;
        button.Clicked += () => Navigate(type);
    }

    public void Navigate(CurrencyType type)
    {
        PopupManager.Instance.CloseAllPopups(); // the shop lies below them
        _shop.Open(type);
    }
}
