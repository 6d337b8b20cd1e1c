namespace Sproutmere.Farm;

public enum FarmCyclePhase
{
    /// <summary>Nothing was ever planted.</summary>
    Empty = 0,
    Growing = 1,
    HarvestReady = 2,

    /// <summary>Everything was harvested.</summary>
    AwaitingReplant = 3,
}

/// <summary>Times are UTC.</summary>
/// <param name="progress">From 0 to 1.</param>
public readonly record struct FarmCycleState(FarmCyclePhase phase, DateTime cycleStartedAt, DateTime cycleEndsAt, float progress)
{
    public bool canFertilize => phase == FarmCyclePhase.Growing;
}

public enum FarmFieldActionResult
{
    Success = 0,
    InvalidFieldIndex = 1,
    FieldEmpty = 2,
    CycleNotEnded = 3,
    CycleEnded = 4,
    InvalidAmount = 5,
    InsufficientFertilizer = 6,
    NotAwaitingReplant = 7,
}
