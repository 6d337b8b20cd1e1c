using System.Runtime.Serialization;

namespace TobHelper;

public sealed class ArtifactStorage : IOlderUnlock
{
    /// <summary>All pulls that were ever made.</summary>
    public int totalPullCount;

    /// <summary>The artifacts that the player has, in the order in which they were found.</summary>
    public List<ArtifactSave> saves = [];

    /// <summary>UTC.</summary>
    public DateTime lastFreePullTime;

    // Only games of older versions have them; the unlocking of features reads them once.
    public bool isActive;
    public bool isRecentlyActivated;

    FeatureUnlockSave IOlderUnlock.Unlock => new() { feature = GameFeature.Artifacts, isUnlocked = isActive, isRecentlyUnlocked = isRecentlyActivated };
}

public sealed class ArtifactSave
{
    public string artifactId;
    [Between(0, 100)] public int level = 1;

    /// <summary>How many more of its kind were found since the last upgrade.</summary>
    public int duplicateProgress;

    /// <summary>The player has not looked at it yet.</summary>
    public bool isNew = true;

    // In older versions, some stayed at level 0.
    [OnDeserialized]
    private void OnRead(StreamingContext context) => level = Math.Max(level, 1);
}

partial class Data
{
    public ArtifactStorage artifacts = new();
}
