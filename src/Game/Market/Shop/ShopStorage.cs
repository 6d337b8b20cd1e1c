namespace TobHelper;

/// <summary>What the shop remembers. Each section adds its record, in a part of this class that lies in its folder.</summary>
public sealed partial class ShopStorage;

partial class Data
{
    [ChangesWithTime] public ShopStorage shop = new();
}
