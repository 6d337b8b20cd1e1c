namespace TobHelper;

/// <summary>Rewards that were claimed but not given yet.</summary>
public sealed class RewardStorage
{
    public List<PendingReward> pending = [];
}

public sealed class PendingReward
{
    /// <summary>As designers write it: "Gem=50".</summary>
    public string reward;
    public ResourceInfo resourceInfo;
}

partial class Data
{
    public RewardStorage rewards = new();
}
