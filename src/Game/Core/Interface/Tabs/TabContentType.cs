namespace TobHelper;

/// <summary>The pages that tabs lead to.</summary>
public enum TabContentType
{
    Undefined = 0,
    MainMenu = 1,
    Shop = 2,
    Troops = 3,
    Sprinklers = 4,
    PvP = 5,
    GameModes = 6,
    Deck = 7,
    Artifacts = 8,
    Runes = 9,

    // Lucky Roll
    DiceGame = 50,
    Quest = 51,

    // Within the shop
    ShopBundles = 201,
    ShopResources = 202,
}
