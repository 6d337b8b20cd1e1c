namespace TobHelper;

/// <summary>Rewards that were claimed but not given yet.</summary>
public sealed class RewardStorage
{
    public List<PendingReward> pending = [];
}

public sealed class PendingReward
{
    /// <summary>As designers write it: "Gem=50".</summary>
    public string reward = "";
    public ResourceInfo resourceInfo;

    /// <summary>It waits for <see cref="RewardManager.ShowKept"/>.</summary>
    public bool isKept;

    /// <summary>Where the player sees it. Null after a new start of the game.</summary>
    internal Scene Scene;
}

partial class Data
{
    public RewardStorage rewards = new();
}
