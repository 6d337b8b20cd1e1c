namespace TobHelper;

/// <summary>The player has found, upgraded or looked at an artifact.</summary>
public readonly record struct ArtifactsChangedSignal;

/// <param name="cost">Nothing if it was free for an ad.</param>
/// <param name="results">In the order in which they were found.</param>
public readonly record struct ArtifactPullCompletedSignal(int batchSize, bool isRewardedAd, Currency cost, IReadOnlyList<ArtifactPullResult> results);

/// <param name="pullNumber">Counted from the player's first pull, which is 1.</param>
/// <param name="guaranteedMinimumRarity">Undefined if chance alone decided.</param>
/// <param name="isNew">The player had none of it before.</param>
public readonly record struct ArtifactPullResult(
    ArtifactDefinition artifact, int pullNumber, Rarity guaranteedMinimumRarity, bool isNew);

/// <param name="cost">Besides the duplicates.</param>
public readonly record struct ArtifactUpgradedSignal(
    string artifactId, int fromLevel, int toLevel, int duplicatesConsumed, int duplicatesRemaining, Currency cost);
