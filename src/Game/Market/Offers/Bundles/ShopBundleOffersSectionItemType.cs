namespace TobHelper;

/// <summary>The bundles. Each is sold as the product of the same name. The numbers are stored in saved games.</summary>
public enum ShopBundleOffersSectionItemType
{
    Undefined = 0,
    StarterPack = 1,
    SpeedyPack = 2,
    RarePack = 3,
    EpicPack = 4,
    SkinPackCarrot1 = 5,
    SkinPackTomato1 = 6,
    LemonUpgradePack = 7,
    ArtifactKeyPack = 8,
    PitayaDeal = 9,
    PineappleDeal = 10,
    FullClassPack = 11,
    SkinPackWorldCup1 = 12,
    PitayaUpgradePack = 13,
    PineappleUpgradePack = 14,
    LeekDeal = 15,
    LeekUpgradePack = 16,
}
