using Core;

namespace TobHelper;

/// <summary>Reports how the player comes by artifacts and runes, and what is used up for better ones.</summary>
public sealed class TreasureAnalyticsListener(SignalBus signalBus, Analytics analytics, RuneManager runes, ChapterManager chapters)
    : IInitializable
{
    public void Initialize()
    {
        signalBus.Subscribe<ArtifactPullCompletedSignal>(OnArtifactPull);
        signalBus.Subscribe<ArtifactUpgradedSignal>(OnArtifactUpgraded);
        signalBus.Subscribe<RuneChestOpenedSignal>(OnRuneChestOpened);
        signalBus.Subscribe<RuneMergeCompletedSignal>(OnRuneMerged);
    }

    private void OnArtifactPull(ArtifactPullCompletedSignal signal)
    {
        var from = signal.isRewardedAd ? ResourceFrom.RewardedVideoAd : ResourceFrom.ArtifactPullPopup;
        foreach (var find in signal.results.Where(find => find.isNew))
        {
            var id = find.artifact.id;
            analytics.ItemObtained(new(id, 1, ResourceItemType.Artifact, ResourceInfo.Source(from, id, id)));
        }
    }

    private void OnArtifactUpgraded(ArtifactUpgradedSignal signal) => analytics.ItemUpgraded(
        new(signal.artifactId, signal.toLevel, ResourceItemType.Artifact, ResourceSink.ArtifactUpgrade, signal.artifactId));

    private void OnRuneChestOpened(RuneChestOpenedSignal signal)
    {
        var chest = $"RuneChest_{signal.type}";
        var found = signal.saveIds.CountBy(id => runes.GetRuneContext(id).ItemId).ToList();
        foreach (var (rune, count) in found)
            ReportFlow(rune, count, ResourceInfo.Source(ResourceFrom.RuneChest, chest));

        analytics.GachaRoll(new(
            chapters.EndlessLevelIndex,
            quantity: new() { [chest] = signal.batchSize },
            $"{signal.type}",
            signal.resourceInfo.sourceId,
            payment: signal.cost.amount > 0 ? "Gems" : null,
            (int)signal.cost.amount,
            rewards: found.ToDictionary(pair => $"{pair.Key}", pair => pair.Value),
            pity_points: 0));
    }

    // The rune that became better counts as used up and as won.
    private void OnRuneMerged(RuneMergeCompletedSignal signal)
    {
        var result = signal.resultItemId;
        foreach (var (rune, count) in signal.ingredientItemIds.Append(result).CountBy(id => id))
            ReportFlow(rune, -count, ResourceInfo.Sink(ResourceSink.RuneMerge, $"{result}"));
        ReportFlow(result, 1, ResourceInfo.Source(ResourceFrom.RuneMerge, $"{result}"));
    }

    private void ReportFlow(ItemIdentifier rune, int change, ResourceInfo resourceInfo) =>
        analytics.ResourceFlow(new("Rune", change, runes.GetOwnedCount(rune), resourceInfo));
}
