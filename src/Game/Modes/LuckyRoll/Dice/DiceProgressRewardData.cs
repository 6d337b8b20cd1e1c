namespace Sproutmere.LuckyRoll;

/// <summary>Dice for rolling often within a week.</summary>
public sealed record DiceProgressRewardData
{
    /// <summary>Rolls.</summary>
    [AtLeast(1)] public int requiredAmount { get; init; }

    public RewardData reward { get; init; }
}
