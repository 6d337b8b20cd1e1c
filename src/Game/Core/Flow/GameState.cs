namespace TobHelper;

public enum GameState
{
    /// <summary>In the menu.</summary>
    StandBy = 0,
    Playing = 1,
    Fail = 2,
    Finish = 3,
}

/// <summary>What is being played. Every level start sets exactly one.</summary>
[Flags]
public enum GameMode
{
    None = 0,

    /// <summary>The campaign.</summary>
    Default = 1,
    PvP = 2,
    Endless = 4,
    SprinklerScramble = 8,
    ZenGarden = 16,
    LuckyRoll = 32,
    Pinball = 64,
    LuckyDefense = 128,
    All = -1,
}

/// <summary>What is or was played last; it stays when the menu returns.</summary>
public sealed class PresentMode
{
    public static GameMode Now
    {
        get => Shared._mode;
        set => (Shared._mode, Shared._isAway) = (value, true);
    }

    private static PresentMode Shared => GameLoop.Current.Shared<PresentMode>();

    /// <summary>Whether the menu comes up for the first time since a battle, and not because its language has changed.</summary>
    public static bool TryReturn()
    {
        var wasAway = Shared._isAway;
        Shared._isAway = false;
        return wasAway;
    }

    private GameMode _mode;
    private bool _isAway; // from the menu
}

public readonly record struct GameStateSignal(GameState state);

/// <param name="LastLoginTime">Local time of the start before this one; the zero date for a new player.</param>
public readonly record struct PlayerLoginSignal(DateTime LastLoginTime);

public readonly record struct ApplicationPauseSignal(bool isPaused);

public readonly record struct StorageLoadedSignal;

/// <summary>The menu is there: a good moment for offers, rewards and news.</summary>
public readonly record struct MainMenuPanelOpenedSignal(IPanel Panel);
