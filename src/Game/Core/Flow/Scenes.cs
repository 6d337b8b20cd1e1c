namespace TobHelper;

public enum Scenes
{
    PelicoSplash = 0,
    Splash = 1,
    LoadingScene = 2,
    MainMenu = 3,
    GameScene = 4,
    PvPScene = 5,
    EndlessGameScene = 6,
    SprinklerScrambleScene = 7,
    LuckyRollScene = 8,
    LuckyDefenseMainMenuScene = 9,
    LuckyDefenseScene = 10,
    PinballScene = 11,
    PinballConveyorScene = 12,
}
