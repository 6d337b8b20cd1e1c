namespace Sproutmere.LuckyDefense;

public sealed class LuckyDefenseStorage : IPartlyLasting
{
    public LevelStorage level = new();
    public LuckyDefenseRewardStorage rewards = new();
    public DailyWinRewardStorage dailyWinReward = new();

    // Only the daily wins begin anew by themselves.
    object IPartlyLasting.LastingPart => new LuckyDefenseStorage { level = level, rewards = rewards };
}

public sealed class LevelStorage
{
    /// <summary>The next level to play, from 0.</summary>
    public int currentLevel;

    /// <summary>The highest wave that was reached there, from 1; 0 before the first defeat.</summary>
    public int bestWave;

    /// <summary>The wave of the battle that is paid and has not ended, from 1; 0 without one.</summary>
    public int waveInProgress;

    /// <summary>Decides which levels follow those that were written. 0 until somebody asks.</summary>
    public int endlessLevelSeed;

    /// <summary>Whether the map still has to show the way from <see cref="progressTransitionFromLevel"/>.</summary>
    public bool pendingMainMenuProgressTransition;
    public int progressTransitionFromLevel = -1;
}

/// <summary>What the last battle has brought. The map shows and gives it.</summary>
public sealed class LuckyDefenseRewardStorage
{
    public bool hasPendingSequence;

    /// <summary>The level that was won with it, or -1.</summary>
    public int completedDisplayLevel = -1;

    /// <summary>As designers write them: "Gem=50".</summary>
    public List<SavedReward> pendingProgressRewardSnapshots = [];

    /// <summary>The reward of the level itself, or nothing.</summary>
    public SavedReward pendingLevelRewardSnapshot = "";

    /// <summary>The levels whose reward was given. It comes only once.</summary>
    public List<int> claimedDisplayLevelRewards = [];
}
