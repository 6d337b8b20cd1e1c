namespace Sproutmere;

/// <summary>Asks the player once how he likes the game: in the menu, after a won battle.</summary>
public sealed class RateUsManager(
    RateUsConfigProvider config, ChapterManager chapterManager, IStorage storage, SignalBus signalBus, GameLoop loop)
    : IInitializable
{
    /// <summary>Whether the last battle was won, and nobody has used the good moment yet.</summary>
    public bool IsPromptPending { get; private set; }

    private RateUsStorage Saved => storage.Data.rateUs;

    public void Initialize() => signalBus.Subscribe<StageEndedSignal>(signal => IsPromptPending = signal.win);

    /// <summary>Something else needs the player's attention. The next won battle is as good.</summary>
    public void DropPrompt() => IsPromptPending = false;

    public void ShowAutomatic()
    {
        if (Saved.automaticPromptShown || !config.RatingPopupEnabled
            || chapterManager.EndlessLevelIndex < config.RatingPopupFirstLevelAppearance)
            return;

        Saved.automaticPromptShown = true;
        storage.Save(true);
        ShowManual();
    }

    /// <summary>Asks now, even if the player was asked before.</summary>
    public void ShowManual() => loop.Scene.Popup<RateUsPopup>().Show();
}
