namespace Sproutmere.Pinball;

// Known in the whole game.

public readonly record struct BallCountChangedSignal(int CurrentBallCount);

public readonly record struct CumulativeScoreUpdatedSignal(int CumulativeScore);

/// <param name="Amount">Eggs that have just reached their bar.</param>
public sealed record EggCollectedSignal(int Amount);

public sealed record SickleCollectedSignal(int Amount);

// Of the board.

/// <summary>The player wants a ball.</summary>
public readonly record struct FireIntentSignal;

public readonly record struct BallSpawnedSignal;

/// <summary>The last ball has left the board, or something that was won elsewhere waits to be shown like the end of a round.</summary>
public readonly record struct ActiveBallsZeroSignal;

/// <summary>The rewards of the round are about to be shown.</summary>
public readonly record struct GiftAnimationStartedSignal;

/// <summary>The player has seen all that the round gave.</summary>
public readonly record struct GiftAnimationFinishedSignal;

public readonly record struct LauncherStateChangedSignal(LauncherStateType StateType);

/// <summary>A ball has left the board.</summary>
/// <param name="Hole">From left to right.</param>
public readonly record struct BallPaidSignal(int Hole);

/// <summary>A ball fell into a blue hole.</summary>
/// <param name="Position">Where on the screen.</param>
public sealed record HarvestRewardCollectedSignal(Vector2 Position, int Amount, PinballRewardType RewardType);

/// <param name="Promise">The reward belongs to the player, who sees it fly.</param>
public readonly record struct TokenFilledSignal(Vector2 Position, CurrencyType TokenType, RewardData Reward, PendingReward Promise);

/// <summary>The wheat of a round counts for good. The player sees it fly to the bar.</summary>
public readonly record struct RoundEndScoreBankedSignal(int ScoreAmount);

public readonly record struct ScoreBankingCompletedSignal;

public readonly record struct MultiplierChangedSignal(int Multiplier);

public sealed record ShowRefreshBallPopupSignal;
