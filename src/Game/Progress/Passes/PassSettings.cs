namespace TobHelper;

/// <summary>What a pass consists of. Each pass has a file of its own.</summary>
public abstract record PassSettings
{
    /// <summary>Without it nobody has the pass, whatever his level.</summary>
    public bool isEnabled { get; init; } = true;

    /// <summary>When the pass begins anew.</summary>
    public BattlePassResetMode resetMode { get; init; }

    /// <summary>For seasons that are counted from the player's first day.</summary>
    [AtLeast(1)] public int cycleLengthDays { get; init; } = 30;

    /// <summary>Whether the player is shown what he has left when a season ends, or finds it among his things.</summary>
    public bool autoGrantOnReset { get; init; } = true;

    /// <summary>Whether a ticket is for one season only.</summary>
    public bool resetPremiumOnCycle { get; init; } = true;

    /// <summary>Whether rewards shine while they can be taken.</summary>
    public bool enableItemVfx { get; init; } = true;

    // Texts of a pass with tickets
    public LocalizationKey battlePassTitleKey { get; init; }
    public LocalizationKey battlePassDescriptionKey { get; init; }
    public LocalizationKey completionBonusDescriptionKey { get; init; } = LocalizationKey.pass_completion_bonus_description;

    public IReadOnlyDictionary<BattlePassPointEventType, int> pointSources { get; init; } = new Dictionary<BattlePassPointEventType, int>();

    public IReadOnlyList<BattlePassStep> steps { get; init; } = [];

    /// <summary>Come at once with a track that is bought, on top of its steps.</summary>
    public Rewards instantPurchaseRewards { get; init; } = [];
    public Rewards instantUltimatePurchaseRewards { get; init; } = [];

    /// <summary>For whoever reaches the last step.</summary>
    public Rewards completionBonusRewards { get; init; } = [];

    /// <summary>In place of a skin that the player has already, or of a speed-up if he has it for ever.</summary>
    public Rewards insteadOfOwned { get; init; } = [RewardData.FromText("Gem=60")];

    protected IEnumerable<ContentFault> FindFaults(string file, params PassTrack[] tracks)
    {
        if (steps.Count < 2)
            yield return new(file, "steps", "A pass needs at least two steps.");
        foreach (var (i, step) in steps.Index())
        {
            foreach (var track in tracks.Where(track => step.GetRewards(track).Count == 0))
                yield return new(file, $"steps[{i}]", $"It has no reward on the track {track}.");
        }
    }
}

public sealed record BattlePassStep
{
    /// <summary>Points in all, or since the step before: that depends on the pass.</summary>
    [AtLeast(0)] public int xpRequired { get; init; }
    public Rewards freeRewards { get; init; } = [];
    public Rewards premiumRewards { get; init; } = [];
    public Rewards ultimateRewards { get; init; } = [];

    /// <summary>The tracks whose reward has a stage of its own here.</summary>
    public IReadOnlyList<PassTrack> grandPrizes { get; init; } = [];

    public Rewards GetRewards(PassTrack track) => track switch
    {
        PassTrack.Premium => premiumRewards,
        PassTrack.Ultimate => ultimateRewards,
        _ => freeRewards,
    };
}

public enum BattlePassResetMode
{
    PlayerAnchored30Days = 0,
    CalendarMonth = 1,
}

/// <summary>A row of rewards beside the steps of a pass.</summary>
public enum PassTrack
{
    Free,
    Premium,
    Ultimate, // includes premium
}

/// <summary>What brings points. The names stand in reports.</summary>
public enum BattlePassPointEventType
{
    DailyTask,
    WeeklyTask,
    LevelWin,
}
