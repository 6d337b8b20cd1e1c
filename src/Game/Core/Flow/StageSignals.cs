namespace Sproutmere;

public enum WaveState
{
    Undefined = 0,

    /// <summary>The player places and merges.</summary>
    Constructing = 1,

    /// <summary>The fight.</summary>
    Playing = 2,
}

/// <param name="index">The number of the wave, from 0.</param>
public readonly record struct WaveStateSignal(WaveState state, int index = 0, int total = 1);

/// <summary>A wave was cleared, or a round decided.</summary>
/// <param name="isLost">Only rounds of a duel can be.</param>
public readonly record struct WaveEndedSignal(int index, bool isBossWave, bool isLost = false);

/// <summary>The battle is over.</summary>
/// <param name="wave">After a win the number of waves, after a loss the index of the one being fought, -1 for a player who left.</param>
/// <param name="lossReason">Null after a win.</param>
public readonly record struct StageEndedSignal(bool win, int wave, string lossReason);

public readonly record struct PlayerRevivedSignal;

/// <summary>
/// Stops fighters, new enemies and sprinklers while something covers the battle. Game time continues.
/// Pauses are not counted: the first false ends them.
/// </summary>
public readonly record struct GameplayPauseSignal(bool IsPaused);
