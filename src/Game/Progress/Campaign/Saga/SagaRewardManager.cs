namespace Sproutmere;

/// <summary>Knows which chapters have a bonus bubble, and gives its contents, once.</summary>
public sealed class SagaRewardManager(IStorage storage, RewardManager rewardManager)
{
    public SagaRewardSettings RewardSettings { get; } = SagaRewardSettings.Read();

    private List<int> Claimed => storage.Data.saga.claimedChapterIndexes;

    public bool TryGetChapterRewardItemSpawnRule(int endlessChapterIndex, out SagaChapterRewardInfo rule)
    {
        rule = RewardSettings.Rules.FirstOrDefault(rule => rule.AppliesTo(endlessChapterIndex));
        return rule != null;
    }

    public bool IsClaimed(int endlessChapterIndex) => Claimed.Contains(endlessChapterIndex);

    /// <summary>Marks a bubble as claimed. This is saved together with its reward.</summary>
    public void ClaimIndex(int endlessChapterIndex)
    {
        if (!IsClaimed(endlessChapterIndex))
            Claimed.Add(endlessChapterIndex);
    }

    public void ClaimReward(RewardData reward) =>
        rewardManager.ClaimWithPopup(reward, ResourceInfo.Source(ResourceFrom.Saga, "saga_chapter"));
}
