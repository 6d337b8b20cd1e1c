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

/// <summary>A round of which balls still roll. It goes on when the player comes back, and ends as it would have ended anyway.</summary>
public sealed class PinballRoundStorage
{
    public PinballRecord record = new();

    /// <summary>Won, but not yet part of the score.</summary>
    public int wheat;

    public List<PinballKeptReward> kept = [];

    /// <summary>Only written by older versions: balls that belong to the player again.</summary>
    public int ballsInPlay;
}

/// <summary>All that decides how the balls of a board roll.</summary>
public sealed class PinballRecord
{
    private const int MostSteps = 300 * 60; // no round takes so long

    public int seed;
    public List<PinballLaunch> launches = [];

    /// <summary>Of the physics, so far.</summary>
    public int steps;

    /// <summary>Balls that have left the board, and have been paid.</summary>
    public int fallen;

    /// <summary>Lets no damaged save keep a board busy for ever: what it says was launched before it was written, and not long before.</summary>
    /// <param name="begin">The step of the first launch.</param>
    public void Mend(int begin)
    {
        steps = begin + Math.Clamp(steps - begin, 0, MostSteps);
        foreach (var launch in launches)
            launch.step = Math.Clamp(launch.step, begin, steps);
    }
}

public sealed class PinballLaunch
{
    public int step;
    public int multiplier = 1;
}

/// <summary>Something that the player will see at the end of the round.</summary>
public sealed class PinballKeptReward
{
    /// <summary>As designers write it, for a ball that cost one.</summary>
    public string reward = "";

    /// <summary>What the balls that won it have cost.</summary>
    public int multiplier;

    public RevealOrder order;
    public int hole;
    public int balls;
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

/// <summary>The second board.</summary>
public sealed class PinballConveyorStorage
{
    public int waveIndex;

    /// <summary>The latest day on which a run began.</summary>
    public DateOnly lastRun;

    /// <summary>Left in this run.</summary>
    [Between(0, 1000)] public int balls;

    /// <summary>Balls that each reward has got in this run.</summary>
    public List<int> landed = [];

    /// <summary>Of the balls that are falling. Its steps are those of the belt.</summary>
    public PinballRecord record = new();
}
