namespace Sproutmere;

/// <summary>Counts the experience of a battle and the run levels it leads to. Each of them brings a perk.</summary>
public sealed class ExpManager(
    ExpConfig expConfig, SignalBus signalBus, ChapterManager chapterManager, GameManager gameManager, GameLoop loop)
{
    public int CurrentLevel { get; private set; } = 1;

    /// <summary>Since the last run level.</summary>
    public int CurrentExp { get; private set; }

    /// <summary>On its way to the bar.</summary>
    public int ExpInFlight { get; private set; }

    /// <summary>Whether the player has come far enough.</summary>
    public bool ExpGainEnabled => chapterManager.EndlessLevelIndex >= expConfig.minimumLevelForExpGain;

    public int GetRequiredExpForLevel(int level) => expConfig.GetExpForLevel(level);

    public int GetRequiredExpForNextLevel() => GetRequiredExpForLevel(CurrentLevel + 1);

    /// <param name="mergeLevel">The merge level of the new plant.</param>
    public int GetExpForMerge(int mergeLevel) => expConfig.CalculateExpForMerge(mergeLevel);

    /// <summary>Adds experience at once, as long as the battle lasts.</summary>
    public void AddExp(int amount)
    {
        if (amount <= 0 || gameManager.State != GameState.Playing || !ExpGainEnabled)
            return;

        var (level, total) = (CurrentLevel, CurrentExp + amount);
        for (var need = GetRequiredExpForLevel(level + 1); total >= need; need = GetRequiredExpForLevel(level + 1))
        {
            total -= need;
            level++;
            signalBus.Fire(new LevelUpSignal(level));
        }

        (CurrentLevel, CurrentExp) = (level, total);
        FireChanged();
    }

    /// <summary>Lets experience fly from a point of the battle to its bar, and adds it there.</summary>
    public void AddExpWithVfx(int amount, Vector2 worldPosition)
    {
        if (amount <= 0 || !ExpGainEnabled)
            return;

        ExpInFlight += amount;
        signalBus.Fire(new ShowExpGainVfxSignal(loop.Display.ToScreen(worldPosition), 1, () =>
        {
            ExpInFlight -= amount;
            AddExp(amount);
        }));
    }

    /// <summary>Begins anew.</summary>
    public void Reset()
    {
        (CurrentLevel, CurrentExp) = (1, 0);
        FireChanged();
    }

    private void FireChanged() => signalBus.Fire(new ExpChangedSignal(CurrentExp, GetRequiredExpForNextLevel()));
}
