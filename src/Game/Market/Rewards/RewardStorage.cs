namespace TobHelper;

/// <summary>Rewards that were claimed but not given yet.</summary>
public sealed class RewardStorage : IPartlyLasting
{
    public List<PendingReward> pending = [];

    // Only prizes that are kept come by themselves, when their time is over.
    object IPartlyLasting.LastingPart => new RewardStorage { pending = pending.FindAll(reward => !reward.isKept) };
}

public sealed class PendingReward
{
    /// <summary>As designers write it: "Gem=50".</summary>
    public string reward = "";
    public ResourceInfo resourceInfo;

    /// <summary>The player was busy or away when he earned it. It waits for <see cref="RewardManager.ShowKept"/>.</summary>
    public bool isKept;

    /// <summary>The player has paid for it. If the game was closed before he saw it, he gets it at the next start, and the menu shows it.</summary>
    public bool isPurchase;

    /// <summary>Where the player sees it. Null after a new start of the game.</summary>
    internal Scene Scene;
}

partial class Data
{
    [ChangesWithTime] public RewardStorage rewards = new();
}
