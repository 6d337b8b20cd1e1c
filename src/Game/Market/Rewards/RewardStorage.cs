namespace TobHelper;

/// <summary>What the player was promised and has not got yet.</summary>
public sealed class RewardStorage
{
    public List<PendingReward> pending = [];
}

/// <param name="reward">As designers write it: "Gem=50".</param>
public sealed record PendingReward(string reward, ResourceInfo resourceInfo);

partial class Data
{
    public RewardStorage rewards = new();
}
