namespace TobHelper;

public enum GameState
{
    /// <summary>In the menu.</summary>
    StandBy = 0,
    Playing = 1,
    Fail = 2,
    Finish = 3,
}

public readonly record struct GameStateSignal(GameState state);

/// <param name="LastLoginTime">Universal time of the start before this one; the zero date for a new player.</param>
public readonly record struct PlayerLoginSignal(DateTime LastLoginTime);

public readonly record struct ApplicationPauseSignal(bool isPaused);

public readonly record struct StorageLoadedSignal;

/// <summary>The menu is there: a good moment for offers, rewards and news.</summary>
public readonly record struct MainMenuPanelOpenedSignal(IPanel Panel);
