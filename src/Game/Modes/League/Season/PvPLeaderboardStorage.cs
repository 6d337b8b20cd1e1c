namespace Sproutmere;

/// <summary>The season that the player takes part in.</summary>
public sealed class PvPLeaderboardStorage
{
    /// <summary>From the first match on.</summary>
    public bool isActive;

    /// <summary>The player has not looked at it yet.</summary>
    public bool isRecentlyActivated;

    /// <summary>The player's cups since the season has begun.</summary>
    public int cupAmount;

    /// <summary>The place that he has seen last.</summary>
    public int previousPlayerRank = 1;

    /// <summary>What he is told without cups, as long as he is not among those who are shown.</summary>
    public int seasonStartOrder;
    public int seasonCount = 1;

    // UTC
    public DateTime startedAt;
    public DateTime lastUpdateAt;

    public List<PvPLeaderboardPlayerProfile> playerProfiles = [];
}

/// <summary>An opponent of the season.</summary>
public sealed class PvPLeaderboardPlayerProfile
{
    public int nameIndex;
    public int avatarIndex;
    public int cupAmount;
}
