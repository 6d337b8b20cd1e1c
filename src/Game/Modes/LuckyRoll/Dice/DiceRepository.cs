namespace Sproutmere.LuckyRoll;

/// <summary>The dice that the board itself gives.</summary>
public sealed record DiceRepository
{
    /// <summary>On the first visit.</summary>
    public Rewards Initial { get; init; } = [];

    /// <summary>For rolling often within a period.</summary>
    public IReadOnlyList<DiceProgressRewardData> Milestones { get; init; } = [];

    /// <summary>Days after which the milestones and the limits of the token shop begin anew.</summary>
    [AtLeast(1)] public int RewardResetDay { get; init; } = 7;
}

public sealed record DiceProgressRewardData
{
    /// <summary>Rolls.</summary>
    [AtLeast(1)] public int requiredAmount { get; init; }
    public RewardData reward { get; init; }
}
