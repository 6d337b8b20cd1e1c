namespace TobHelper;

/// <summary>Reports what belongs to no mode: the return to the menu, all screens, and every change of the player's possessions.</summary>
public sealed class GlobalAnalyticsListener(
    SignalBus signalBus, Analytics analytics, IStorage storage, ChapterManager chapters, GameLoop loop) : IInitializable
{
    public void Initialize()
    {
        signalBus.Subscribe<GameStateSignal>(OnGameStateChanged);
        signalBus.Subscribe<ScreenOpenedSignal>(signal => analytics.MenuOpened(signal.Name));
        signalBus.Subscribe<ScreenClosedSignal>(signal => analytics.MenuClosed(signal.Name));
        signalBus.Subscribe<CurrencyChangedSignal>(OnCurrencyChanged);
        signalBus.Subscribe<IEnergyChangedSignal>(OnEnergyChanged);
        signalBus.Subscribe<CharacterCardChangedSignal>(OnCardChanged);
        signalBus.Subscribe<SoldierUnlockedSignal>(OnSoldierUnlocked);
        signalBus.Subscribe<SoldierUpgradedSignal>(OnSoldierUpgraded);
        signalBus.Subscribe<SprinklerUnlockedSignal>(OnSprinklerUnlocked);
        signalBus.Subscribe<SprinklerUpgradedSignal>(OnSprinklerUpgraded);
        signalBus.Subscribe<TutorialStepStartedSignal>(OnTutorialStepStarted);
        signalBus.Subscribe<TutorialStepCompletedSignal>(OnTutorialStepCompleted);
    }

    private void OnTutorialStepStarted(TutorialStepStartedSignal signal) => analytics.TutorialStepStarted(signal.step);

    private void OnTutorialStepCompleted(TutorialStepCompletedSignal signal) => analytics.TutorialStepCompleted(signal.step);

    private void OnGameStateChanged(GameStateSignal signal)
    {
        TobLogger.LogAlways($"GameState -> {signal.state}");
        NotePlace(signal.state);
        if (signal.state == GameState.StandBy && loop.Scene?.Name == $"{Scenes.MainMenu}") // at first it stands by without a menu
            analytics.MainMenuLoaded();
    }

    // For reports of faults.
    private void NotePlace(GameState state)
    {
        TobLogger.SetCustomKey("endless_chapter_index", $"{chapters.EndlessChapterIndex}");
        TobLogger.SetCustomKey("current_chapter_index", $"{chapters.CurrentChapterIndex}");
        TobLogger.SetCustomKey("endless_level_index", $"{chapters.EndlessLevelIndex}");
        TobLogger.SetCustomKey("current_level_index", $"{chapters.CurrentLevelIndex}");
        TobLogger.SetCustomKey("scene", loop.Scene?.Name);
        TobLogger.SetCustomKey("game_state", $"{state}");
        TobLogger.SetCustomKey("previous_version", storage.Data.previousVersion);
    }

    private void OnCurrencyChanged(CurrencyChangedSignal signal) =>
        ReportFlow($"{signal.type}", signal.value, signal.total, signal.resourceInfo);

    private void OnEnergyChanged(IEnergyChangedSignal signal) =>
        ReportFlow($"{signal.type}Energy", signal.value, signal.total, signal.resourceInfo);

    // The owner of the cards is reported instead of their source.
    private void OnCardChanged(CharacterCardChangedSignal signal)
    {
        var owner = signal.cardType == CardType.Sprinkler ? $"{(SprinklerType)signal.type}" : $"{(SoldierType)signal.type}";
        var resourceInfo = signal.resourceInfo with { sourceId = owner, reference = signal.resourceInfo.sourceId };
        ReportFlow("CharacterCard", signal.changeAmount, signal.currentAmount, resourceInfo);
    }

    private void OnSoldierUnlocked(SoldierUnlockedSignal signal) =>
        analytics.ItemObtained(new($"{signal.type}", 1, ResourceItemType.Unit, signal.resourceInfo));

    private void OnSoldierUpgraded(SoldierUpgradedSignal signal) => analytics.ItemUpgraded(
        new($"{signal.type}", signal.level, ResourceItemType.Unit, ResourceSink.CharacterUpgrade, signal.reference));

    private void OnSprinklerUnlocked(SprinklerUnlockedSignal signal) =>
        analytics.ItemObtained(new($"{signal.type}", 1, ResourceItemType.Sprinkler, signal.resourceInfo));

    private void OnSprinklerUpgraded(SprinklerUpgradedSignal signal) => analytics.ItemUpgraded(
        new($"{signal.type}", signal.level, ResourceItemType.Sprinkler, ResourceSink.SprinklerUpgrade, signal.reference));

    private void ReportFlow(string resource, float change, float total, ResourceInfo resourceInfo)
    {
        if (!resourceInfo.IsUndefined && change != 0)
            analytics.ResourceFlow(new(resource, (int)change, (int)total, resourceInfo));
    }
}
