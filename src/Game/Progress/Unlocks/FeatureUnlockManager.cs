namespace Sproutmere;

/// <summary>
/// Opens features as the player's level rises, announces each once, and never closes one again. It checks on the first call at
/// a new level, and each time the menu opens.
/// </summary>
public sealed class FeatureUnlockManager(
    FeatureUnlockRepository repository, IStorage storage, SignalBus signalBus, ChapterManager chapterManager,
    GameModeManager modes, SideModesConfigProvider remote) : IInitializable
{
    private bool _isEvaluating;
    private int _evaluatedLevel = -1;

    private FeatureUnlockStorage Saved => storage.Data.featureUnlock;

    public void Initialize() => signalBus.Subscribe<MainMenuPanelOpenedSignal>(OnMenuOpened);

    public bool IsUnlocked(GameFeature feature)
    {
        Evaluate();
        return Saved.Get(feature).isUnlocked || repository.Get(feature) != null && IsReached(feature);
    }

    /// <summary>The level at which it opens.</summary>
    public int GetUnlockLevel(GameFeature feature)
    {
        if ((repository.Get(feature)?.unlockAtLevel ?? modes.GetByFeature(feature)?.Settings.UnlockLevel) is { } level)
            return level;

        TobLogger.LogAlways($"{feature} never opens: neither {nameof(FeatureUnlockRepository)} nor a mode has its level.");
        return int.MaxValue;
    }

    public FeatureUnlockData GetData(GameFeature feature) => repository.Get(feature);

    /// <summary>It is open, but the player has not looked at it yet.</summary>
    public bool IsRecentlyUnlocked(GameFeature feature)
    {
        Evaluate();
        return Saved.Get(feature).isRecentlyUnlocked;
    }

    public void ClearRecentlyUnlocked(GameFeature feature)
    {
        var save = Saved.Get(feature);
        if (!save.isRecentlyUnlocked)
            return;

        save.isRecentlyUnlocked = false;
        storage.SaveSoon();
    }

    /// <summary>The features that have not been announced to the player yet, in their order.</summary>
    public List<GameFeature> CollectPendingPopups()
    {
        Evaluate();
        return [.. repository.Features.Select(data => data.feature).Where(feature => Saved.Get(feature).isPopupPending)];
    }

    public void ClearPendingPopup(GameFeature feature)
    {
        var save = Saved.Get(feature);
        if (!save.isPopupPending)
            return;

        save.isPopupPending = false;
        storage.SaveSoon();
    }

    private bool IsReached(GameFeature feature) => chapterManager.EndlessLevelIndex >= GetUnlockLevel(feature);

    private void OnMenuOpened(MainMenuPanelOpenedSignal signal) => Evaluate();

    private void Evaluate()
    {
        // Listeners to the signal may call this class at once.
        if (_isEvaluating || _evaluatedLevel == chapterManager.EndlessLevelIndex)
            return;

        _isEvaluating = true;
        _evaluatedLevel = chapterManager.EndlessLevelIndex;
        MigrateLegacySaves();
        var opened = repository.Features.Select(data => data.feature)
            .Where(feature => !Saved.Get(feature).isUnlocked && IsAvailable(feature) && IsReached(feature)).ToList();
        foreach (var save in opened.Select(Saved.Get))
            save.isUnlocked = save.isRecentlyUnlocked = save.isPopupPending = true;

        if (opened.Count > 0)
            storage.SaveSoon();
        foreach (var feature in opened)
            Announce(feature);
        _isEvaluating = false;
    }

    private void MigrateLegacySaves()
    {
        if (Saved.isMigrated)
            return;

        Saved.isMigrated = true;
        var parts = typeof(Data).GetFields().Select(part => part.GetValue(storage.Data)).OfType<IOlderUnlock>();
        foreach (var unlock in parts.Select(part => part.Unlock).Where(unlock => unlock.isUnlocked))
        {
            Saved.saves.RemoveAll(save => save.feature == unlock.feature);
            Saved.saves.Add(unlock);
        }

        storage.SaveSoon();
    }

    private bool IsAvailable(GameFeature feature) => feature != GameFeature.LuckyDefense || remote.IsLuckyDefenseModeEnabled;

    // A listener that fails must not prevent the announcement of further features.
    private void Announce(GameFeature feature)
    {
        try
        {
            signalBus.Fire(new FeatureUnlockedSignal(feature));
        }
        catch (Exception exception)
        {
            TobLogger.Exception(exception, $"A {nameof(FeatureUnlockedSignal)} subscriber threw for {feature}");
        }
    }
}

public readonly record struct FeatureUnlockedSignal(GameFeature feature);
