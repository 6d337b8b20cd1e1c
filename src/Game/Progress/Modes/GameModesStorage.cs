namespace TobHelper;

/// <summary>How far the player has come in the side modes that have stages.</summary>
public sealed class GameModesStorage : IOlderUnlock
{
    public List<GameModeSave> saves = [];
    public bool isSprinklerProgressImported;

    /// <summary>The mode whose battle is paid and has not ended.</summary>
    public GameMode matchInProgress;

    FeatureUnlockSave IOlderUnlock.Unlock => saves.Find(save => save.mode == GameMode.Endless) is { } endless
        ? new() { feature = GameFeature.Endless, isUnlocked = endless.isActive, isRecentlyUnlocked = endless.isRecentlyActivated }
        : new();

    /// <summary>The record of a mode, a new one if it has none.</summary>
    public GameModeSave Get(GameMode mode)
    {
        var save = saves.Find(save => save.mode.HasFlag(mode));
        if (save == null)
            saves.Add(save = new() { mode = mode });
        return save;
    }

    /// <param name="level">What the mode calls its stages by.</param>
    public void SetCompleted(GameMode mode, int level) => Get(mode).completionMap[level] = true;

    public bool IsCompleted(GameMode mode, int level) => Get(mode).completionMap.GetValueOrDefault(level);
}

public sealed class GameModeSave
{
    public GameMode mode;

    /// <summary>The day of the player to which the chances belong.</summary>
    public DateOnly blitzUpdatedAt;
    public int blitzChance = 3;
    public Dictionary<int, bool> completionMap = [];

    // Only games of older versions have them; the unlocking of features reads them once.
    public bool isRecentlyActivated;
    public bool isActive;
}

partial class Data
{
    [ChangesWithTime] public GameModesStorage gameModes = new();
}
