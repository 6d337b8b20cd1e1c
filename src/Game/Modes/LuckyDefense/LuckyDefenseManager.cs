namespace Sproutmere.LuckyDefense;

/// <summary>The mode as the menu knows it, and how far the player has come.</summary>
public sealed class LuckyDefenseManager(IStorage storage, FeatureUnlockManager features, SideModeConfigService rules, Randomness random) : IGameModeModule
{
    private const int HighestLevel = 1_000_000; // for damaged farms: the map also counts the levels after it

    public GameMode Mode => GameMode.LuckyDefense;
    public GameFeature Feature => GameFeature.LuckyDefense;
    public bool IsBattle => true;
    public Scenes? MenuScene => Scenes.LuckyDefenseMainMenuScene;
    public Scenes Scene => Scenes.LuckyDefenseScene;
    public ResourceFrom ResourceSource => ResourceFrom.lucky_defense;
    public SideModeSettings Settings => rules.Get(Mode);
    public bool IsUnlocked => features.IsUnlocked(Feature);
    public bool IsRecentlyUnlocked => features.IsRecentlyUnlocked(Feature);
    public bool HasNotification => storage.Data.luckyDefense.dailyWinReward is var wins && wins.claimedIndex < wins.currentIndex;

    /// <summary>Energy for a battle. To look at the map costs nothing.</summary>
    public int QuickMatchCost => Settings.EnergyCost;

    /// <summary>Counted from 0.</summary>
    public int CurrentLevel => Math.Clamp(Saved.currentLevel, 0, HighestLevel);

    public int BestWave => Saved.bestWave;

    /// <summary>Counted from 1; 0 outside of battles. A start that finds one knows that the game was closed there.</summary>
    public int WaveInProgress
    {
        get => Saved.waveInProgress;
        set => Saved.waveInProgress = value;
    }

    /// <summary>Decides which levels follow those that were written, for ever.</summary>
    public int Seed
    {
        get
        {
            if (Saved.endlessLevelSeed == 0)
            {
                Saved.endlessLevelSeed = random.Range(1, int.MaxValue);
                storage.SaveSoon();
            }

            return Saved.endlessLevelSeed;
        }
    }

    private LevelStorage Saved => storage.Data.luckyDefense.level;

    // What the battle has brought until then waits on the map.
    public string LoseCutOffMatch()
    {
        if (WaveInProgress <= 0)
            return null;

        RecordBestWave(WaveInProgress);
        WaveInProgress = 0;
        return LocalizationService.Get(LocalizationKey.battle_cut_off);
    }

    public void RecordBestWave(int wave)
    {
        Saved.bestWave = Math.Max(Saved.bestWave, wave);
        storage.SaveSoon();
    }

    /// <summary>The present level is won. The map will show the way to the next one.</summary>
    public void NextLevel()
    {
        (Saved.pendingMainMenuProgressTransition, Saved.progressTransitionFromLevel) = (true, CurrentLevel);
        (Saved.currentLevel, Saved.bestWave) = (CurrentLevel + 1, 0);
    }

    /// <summary>Whether the map has to show the way to the present level. It does so once.</summary>
    public bool TakeTransition()
    {
        var hasTransition = Saved.pendingMainMenuProgressTransition && Saved.progressTransitionFromLevel == CurrentLevel - 1 && CurrentLevel > 0;
        (Saved.pendingMainMenuProgressTransition, Saved.progressTransitionFromLevel) = (false, -1);
        if (hasTransition)
            storage.SaveNow();
        return hasTransition;
    }
}
