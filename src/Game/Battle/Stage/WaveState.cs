namespace Sproutmere;

public enum WaveState
{
    Undefined = 0,

    /// <summary>The player places and merges.</summary>
    Constructing = 1,

    /// <summary>The fight.</summary>
    Playing = 2,
}

public readonly record struct WaveStateSignal(WaveState state);
