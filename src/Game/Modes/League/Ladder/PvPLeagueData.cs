using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>A league: what its matches bring, and what waits on the way to the next.</summary>
public sealed record PvPLeagueData
{
    public PvPLeagueType type { get; init; }

    /// <summary>Of both farms in a match. Heroes hit harder from league to league.</summary>
    [AtLeast(1)] public float farmHealth { get; init; } = 2500;

    [AtLeast(1)] public int cupAtWin { get; init; } = 30;

    /// <summary>Below 0.</summary>
    [Between(-1000, 0)] public int cupAtLose { get; init; }

    [AtLeast(0)] public int seedTokenAtWin { get; init; }
    [AtLeast(0)] public int seedTokenAtLose { get; init; }

    /// <summary>Steps on the way, from the lowest.</summary>
    public IReadOnlyList<PvPLeagueRewardThreshData> rewards { get; init; } = [];

    /// <summary>So many cups lead to the next league.</summary>
    [AtLeast(1)] public int promotionThreshold { get; init; } = 100;

    /// <summary>For leaving this league upwards for the first time.</summary>
    public RewardData promotionReward { get; init; }

    // So many wins or defeats in a row change the strength of opponents.
    [AtLeast(1)] public int winStreakThreshold { get; init; } = 3;
    [AtLeast(1)] public int loseStreakThreshold { get; init; } = 2;

    public LocalizationKey Name => type switch
    {
        PvPLeagueType.Silver => silver_league,
        PvPLeagueType.Gold => gold_league,
        PvPLeagueType.Diamond => diamond_league,
        _ => bronze_league,
    };

    public Picture CrownIcon => Art.Get($"icons/league/{Word}-crown");

    /// <summary>The pill behind a number of cups.</summary>
    public Picture TagIcon => Art.Get($"icons/league/{Word}-tag");

    /// <summary>Where its matches take place.</summary>
    public string World => $"league-{Word}";
    public Picture Background => Art.Get($"board/league-{Word}");
    public Picture Gate => Art.Get($"board/league-{Word}-gate");
    public Picture SmallBanner => Art.Get($"icons/league/{Word}-banner");
    public Picture Banner => Art.Get($"board/league-{Word}-banner");
    public Picture ProgressFill => Art.Get($"ui/progress-{(type == PvPLeagueType.Silver ? "blue" : Word)}");

    private string Word => $"{type}".ToLowerInvariant();

    /// <summary>What a defeat changes, 0 or less. Nobody loses cups in the lowest league that he doesn't have.</summary>
    /// <param name="cups">Those of the player in this league.</param>
    public int GetCupsAtDefeat(int cups) => type == PvPLeagueType.Bronze ? Math.Max(cupAtLose, Math.Min(0, -cups)) : cupAtLose;
}

public sealed record PvPLeagueRewardThreshData
{
    /// <summary>Cups.</summary>
    [AtLeast(0)] public int threshHold { get; init; }
    public RewardData reward { get; init; }
}

public enum PvPLeagueType
{
    Undefined = 0,
    Bronze = 1,
    Silver = 2,
    Gold = 3,
    Diamond = 4,
}
