namespace Sproutmere.LuckyRoll;

/// <param name="value">How many more, or fewer.</param>
public readonly record struct DiceChangedSignal(int value, DiceType type, ResourceInfo resourceInfo);

/// <summary>A die was rolled, whether the player has seen its face yet or not.</summary>
public readonly record struct DiceRolledSignal(DiceType Type, int Result);

/// <summary>The die is in the air. Until the pawn has arrived, nothing else can be done.</summary>
public readonly record struct BoardRoundStartedSignal;

public readonly record struct BoardRoundFinishedSignal;

/// <summary>The milestones of the rolls and the limits of the token shop begin anew.</summary>
public readonly record struct LuckyRollWeekStartedSignal;

/// <summary>A multiplier tile has brought the player what was in the treasury.</summary>
public readonly record struct TreasuryReleasedSignal(IReadOnlyList<RewardData> Rewards);
