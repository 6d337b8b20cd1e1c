namespace TobHelper;

/// <summary>
/// The player's own level, which won battles fill. Their experience waits until the player sees it arrive in the menu; each full
/// level brings its rewards.
/// </summary>
public sealed class AccountLevelManager(
    AccountLevelSettings settings, IStorage storage, SignalBus signalBus, RewardManager rewardManager, Analytics analytics, GameLoop loop)
    : IInitializable
{
    public int CurrentLevel => Saved.currentLevel;
    public int CurrentExperience => Saved.currentExperience;

    /// <summary>The experience that the whole level takes.</summary>
    public int CurrentGoal => settings.GetData(CurrentLevel).goal;

    public float CurrentRatio => (float)CurrentExperience / CurrentGoal;

    private AccountLevelStorage Saved => storage.Data.accountLevel;

    public void Initialize() => signalBus.Subscribe<StageEndedSignal>(OnStageEnded);

    /// <summary>A battle is won, also one that is no stage.</summary>
    public void CountWin() => AddExperience(settings.experiencePerWin);

    /// <summary>It waits for <see cref="CheckExperience"/>.</summary>
    public void AddExperience(int amount)
    {
        Saved.experienceToAdd += amount;
        storage.SaveSoon();
    }

    /// <summary>Gives the player what waits, but at most one level. That is celebrated, and the rest waits on.</summary>
    /// <returns>Whether there is something to celebrate.</returns>
    public bool CheckExperience()
    {
        if (Saved.experienceToAdd <= 0)
            return false;

        var (ratio, goal) = (CurrentRatio, CurrentGoal);
        var poured = Math.Clamp(goal - CurrentExperience, 0, Saved.experienceToAdd); // a level may have become shorter since
        Saved.experienceToAdd -= poured;
        Saved.currentExperience += poured;
        if (CurrentExperience < goal)
        {
            storage.SaveSoon();
            signalBus.Fire(new AccountExperienceSignal());
            return false;
        }

        Saved.currentExperience -= goal;
        Saved.currentLevel++;
        var rewards = settings.GetData(CurrentLevel).rewards;
        var source = ResourceInfo.Source(ResourceFrom.AccountLevelUp, "account_levelup");
        var promises = rewards.ConvertAll(reward => rewardManager.Promise(reward, source, isWait: true));
        storage.SaveSoon();
        analytics.LogEvent("account_level_up", new AnalyticsParam("level", CurrentLevel));
        signalBus.Fire(new AccountLevelUpSignal(CurrentLevel, rewards));
        loop.Scene.Popup<AccountLevelUpPopup>().Show(ratio, promises);
        return true;
    }

    private void OnStageEnded(StageEndedSignal signal)
    {
        if (signal.win)
            CountWin();
    }
}

public sealed class AccountLevelStorage
{
    public int currentLevel = 1;
    [Between(0, 100_000)] public int currentExperience;

    /// <summary>Won, but the player has not seen it arrive yet.</summary>
    [Between(0, 100_000)] public int experienceToAdd;
}

partial class Data
{
    public AccountLevelStorage accountLevel = new();
}

/// <summary>The present level has been filled further.</summary>
public readonly record struct AccountExperienceSignal;

/// <param name="level">The new one.</param>
public readonly record struct AccountLevelUpSignal(int level, IReadOnlyList<RewardData> rewards);
