namespace TobHelper;

/// <summary>How older versions saved this mode. It is read once; <see cref="GameModesStorage"/> has it all now.</summary>
public sealed class SprinklerScrambleStorage : IOlderUnlock
{
    public int currentLevelId = -1;
    public List<SprinklerScrambleLevelSave> levels = [];
    public int currentBlitzChance;
    public DateOnly blitzStartedAt;
    public bool isActive;
    public bool isRecentlyActivated;

    FeatureUnlockSave IOlderUnlock.Unlock =>
        new() { feature = GameFeature.SprinklerScramble, isUnlocked = isActive, isRecentlyUnlocked = isRecentlyActivated };
}

public sealed class SprinklerScrambleLevelSave
{
    public int levelId;
    public bool isCompleted;
    public int currentBlitzChance;
}

partial class Data
{
    public SprinklerScrambleStorage sprinklerScramble = new();
}
