namespace Sproutmere.LuckyDefense;

/// <summary>
/// The level that is played, and its end. What the end brings is saved in the same moment, so the player has it however he leaves.
/// </summary>
public sealed class LevelManager
{
    private readonly LuckyDefenseManager _progress;
    private readonly LuckyDefenseRewardManager _rewards;
    private readonly LuckyDefenseDailyWinRewardManager _dailyWins;
    private readonly RewardManager _rewardManager;
    private readonly AccountLevelManager _accountLevel;
    private readonly SignalBus _signalBus;
    private readonly List<RewardData> _pendingRewards = [];

    public LevelManager(
        LevelRepository levels, LuckyDefenseManager progress, LuckyDefenseRewardManager rewards, LuckyDefenseDailyWinRewardManager dailyWins,
        RewardManager rewardManager, AccountLevelManager accountLevel, SignalBus signalBus)
    {
        (_progress, _rewards, _dailyWins, _rewardManager, _accountLevel, _signalBus) =
            (progress, rewards, dailyWins, rewardManager, accountLevel, signalBus);
        CurrentLevel = progress.CurrentLevel;
        Data = levels.GetLevel(CurrentLevel, progress.Seed);
    }

    /// <summary>It is decided, but nothing is settled yet.</summary>
    public event Action<LuckyDefenseLevelResult> LevelEnding;

    public event Action<LuckyDefenseLevelResult> LevelEnded;

    /// <summary>Its number on the map, from 0.</summary>
    public int CurrentLevel { get; }

    public LevelData Data { get; }

    /// <summary>Null until the level is decided.</summary>
    public LuckyDefenseLevelResult? CurrentResult { get; private set; }

    public bool IsLevelEnded => CurrentResult != null;

    /// <summary>What waits for the player on the map.</summary>
    public IReadOnlyList<RewardData> PendingRewards => _pendingRewards;

    /// <summary>Keeps a reward for the map, whatever becomes of the battle.</summary>
    public void Keep(RewardData reward)
    {
        _pendingRewards.Add(_rewardManager.Grow(reward));
        _rewards.QueueProgressRewards(_pendingRewards);
    }

    public void CompleteLevel(LuckyDefenseLevelResult result)
    {
        if (IsLevelEnded)
            return;

        CurrentResult = result;
        LevelEnding?.Invoke(result);
        if (_pendingRewards.Count == 0)
            Keep(Data.FallbackReward);
        if (result == LuckyDefenseLevelResult.Success)
        {
            _dailyWins.RecordLevelWin();
            _progress.NextLevel();
            _accountLevel.CountWin();
            _rewards.QueueLevelCompletion(_pendingRewards, _rewardManager.Grow(Data.MainMenuReward), CurrentLevel);
        }

        LevelEnded?.Invoke(result);
        _signalBus.Fire(new DefenseEndedSignal(result == LuckyDefenseLevelResult.Success));
    }
}

/// <summary>A battle of this mode is decided. It is no stage, so there is no <see cref="StageEndedSignal"/>.</summary>
public readonly record struct DefenseEndedSignal(bool IsWon);

public enum LuckyDefenseLevelResult
{
    Success = 0,
    Fail = 1,
}
