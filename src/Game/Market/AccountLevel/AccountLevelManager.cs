namespace TobHelper;

/// <summary>Fills the player's level with experience. Each full level brings its rewards.</summary>
public sealed class AccountLevelManager(
    AccountLevelSettings settings, IStorage storage, SignalBus signalBus, RewardManager rewardManager, Analytics analytics)
{
    public int CurrentLevel => Saved.currentLevel;
    public int CurrentExperience => Saved.currentExperience;

    /// <summary>The experience needed for the next level; 0 if there is none.</summary>
    public int CurrentGoal => settings.GetData(CurrentLevel)?.goal ?? 0;

    private AccountLevelStorage Saved => storage.Data.accountLevel;

    public void AddExperience(int amount)
    {
        Saved.currentExperience += amount;
        while (CurrentGoal > 0 && CurrentExperience >= CurrentGoal)
            LevelUp();
        storage.Save(true);
    }

    private void LevelUp()
    {
        Saved.currentExperience -= CurrentGoal;
        Saved.currentLevel++;
        var rewards = settings.GetData(CurrentLevel)?.rewards ?? [];
        if (rewards.Count > 0)
            rewardManager.ClaimWithPopup(rewards, ResourceInfo.Source(ResourceFrom.AccountLevelUp, "account_levelup"));
        analytics.LogEvent("account_level_up", new AnalyticsParam("level", CurrentLevel));
        signalBus.Fire(new AccountLevelUpSignal(CurrentLevel, rewards));
    }
}

public sealed class AccountLevelStorage
{
    public int currentLevel = 1;
    public int currentExperience;
}

partial class Data
{
    public AccountLevelStorage accountLevel = new();
}

/// <param name="level">The new one.</param>
public readonly record struct AccountLevelUpSignal(int level, IReadOnlyList<RewardData> rewards);
