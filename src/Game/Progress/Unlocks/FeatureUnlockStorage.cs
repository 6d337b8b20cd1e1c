namespace TobHelper;

public sealed class FeatureUnlockStorage
{
    /// <summary>What older versions knew of open features stands in here.</summary>
    public bool isMigrated;

    public List<FeatureUnlockSave> saves = [];

    public FeatureUnlockSave Get(GameFeature feature)
    {
        var save = saves.Find(save => save.feature == feature);
        if (save == null)
            saves.Add(save = new() { feature = feature });
        return save;
    }
}

public sealed class FeatureUnlockSave
{
    public GameFeature feature;

    /// <summary>For good, even if its level is changed later.</summary>
    public bool isUnlocked;

    /// <summary>The player has not looked at it yet.</summary>
    public bool isRecentlyUnlocked;

    /// <summary>The player has not been told yet.</summary>
    public bool isPopupPending;
}

/// <summary>A part of <see cref="Data"/> in which older versions noted whether its feature is open.</summary>
public interface IOlderUnlock
{
    FeatureUnlockSave Unlock { get; }
}

partial class Data
{
    [ChangesWithTime] public FeatureUnlockStorage featureUnlock = new();
}
