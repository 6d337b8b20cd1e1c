namespace Sproutmere.Pinball;

public sealed class PinballStorage
{
    /// <summary>The local day on which the countdown in the menu began.</summary>
    public DateOnly buttonResetStartedAt;

    /// <summary>The player's balls. Any number below 0 stands for a full stock.</summary>
    public int currentBall = -1;

    /// <summary>All wheat of all rounds. The score level follows from it.</summary>
    public int score;

    /// <summary>The score up to which milestones have been paid.</summary>
    public int paidScore;

    /// <summary>Towards the next chest.</summary>
    public int collectedEggs;

    /// <summary>Towards the next sack of fertilizer.</summary>
    public int collectedSickles;

    /// <summary>Hits of each target since it last paid: "Token_Tool".</summary>
    public Dictionary<string, int> tokenFills = [];

    public PinballRoundStorage round = new();
    public PinballConveyorStorage pcStorage = new();
    public LevelStorage levelStorage = new();
    public ChickenOfferStorage chickenOfferStorage = new();
}

/// <summary>What would be lost if the game were closed in the middle of a round.</summary>
public sealed class PinballRoundStorage
{
    /// <summary>Paid for the balls that still roll.</summary>
    public int ballsInPlay;

    /// <summary>Won, but not yet part of the score.</summary>
    public int wheat;
}

/// <summary>Only read by older versions.</summary>
public sealed class LevelStorage
{
    public int level = 1;
    public int score;
}

public sealed class ChickenOfferStorage
{
    public DateTime startedAt;

    /// <summary>The player has taken one of the packs. The offer never comes back.</summary>
    public bool isPurchased;
}

/// <summary>The second board, as it was when no ball was falling.</summary>
public sealed class PinballConveyorStorage
{
    public int waveIndex;

    /// <summary>The latest day on which a run began.</summary>
    public DateOnly lastRun;

    /// <summary>Left in this run.</summary>
    public int balls;

    /// <summary>Balls that each reward has got in this run.</summary>
    public List<int> landed = [];
}
