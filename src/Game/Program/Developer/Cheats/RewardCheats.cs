namespace Sproutmere;

public sealed class RewardCheats(RewardManager rewardManager, RuneChestsRepository chests, RuneChestManager runeChests) : ICheats
{
    public (string Icon, string Name) Title => ("icons/gift", "Rewards");

    /// <param name="rewards">As designers write them: "Gem=500;Tomato=10".</param>
    public string ClaimRewards(string rewards = "Gem=500;SkipIts=5")
    {
        var claimed = new List<RewardData>();
        foreach (var text in rewards.Split(';'))
        {
            if (!RewardData.TryRead(text, out var reward))
                return $"'{text}' is no reward.";

            claimed.Add(reward);
        }

        rewardManager.ClaimWithPopup(claimed, ResourceInfo.Undefined).Forget();
        return null;
    }

    /// <summary>Opens it as if the player had paid.</summary>
    public void OpenRuneChest(RuneChestType chest)
    {
        var settings = chests.GetChest(chest);
        runeChests.Open(settings, settings.batchOptions[0], ResourceInfo.Source(ResourceFrom.RuneChest, "RuneChest"));
    }

    public void ClaimRuneChestReward(RuneChestType chest, int rolls = 5) => rewardManager.ClaimWithPopup(
        new RewardData { type = RewardType.RuneChest, runeChest = new(chests.GetChest(chest), rolls) }, ResourceInfo.Undefined).Forget();
}
