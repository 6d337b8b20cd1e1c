namespace Sproutmere;

/// <summary>What the saved game keeps of the league.</summary>
public sealed class PvPStorage : IOlderUnlock
{
    /// <summary>Empty until the player chooses one.</summary>
    public string name = "";

    /// <summary>A place in <see cref="PvPRepository.avatars"/>.</summary>
    public int avatarIndex;

    /// <summary>From the search for an opponent until the result is booked.</summary>
    public bool isMatchInProgress;

    public PvPLeagueStorage league = new();
    public PvPLeaderboardStorage leaderboard = new();
    public DailyWinRewardStorage dailyWinReward = new();

    // Only games of older versions have them; the unlocking of features reads them once.
    public bool isActive;
    public bool isRecentlyActivated;

    FeatureUnlockSave IOlderUnlock.Unlock => new() { feature = GameFeature.PvP, isUnlocked = isActive, isRecentlyUnlocked = isRecentlyActivated };
}

public sealed class PvPLeagueStorage
{
    /// <summary>In the current league. After a deep fall it can be below 0.</summary>
    public int cupAmount;
    public PvPLeagueType current = PvPLeagueType.Bronze;

    /// <summary>The highest league so far.</summary>
    public PvPLeagueType progress = PvPLeagueType.Bronze;

    /// <summary>Of opponents.</summary>
    public DifficultyType difficulty = DifficultyType.Easy;

    // Since the difficulty or the league has changed
    public int winStreak;
    public int loseStreak;

    /// <summary>Won or lost, but not counted yet: that happens before the eyes of the player.</summary>
    public int earnedCup;

    /// <summary>The last reward step that was claimed in the highest league.</summary>
    public int lastClaimedIndex = -1;

    /// <summary>The highest league for whose end the player got his reward.</summary>
    public PvPLeagueType lastPromotionClaimedLeague;
}
