namespace Sproutmere;

/// <summary>Asks the player once how he likes the game: in the menu, after a won battle.</summary>
public sealed class RateUsManager(
    RateUsConfigProvider config, ChapterManager chapterManager, IStorage storage, SignalBus signalBus, GameLoop loop)
    : IInitializable
{
    private bool _isGoodMoment; // the last battle was won, and nothing has come between

    private RateUsStorage Saved => storage.Data.rateUs;

    /// <summary>Whether he hasn't given five stars yet.</summary>
    private bool CanShowPopup => !Saved.rated;

    public void Initialize()
    {
        signalBus.Subscribe<StageEndedSignal>(signal => _isGoodMoment = signal.win);
        signalBus.Subscribe<AdCameUpSignal>(_ => DropPrompt()); // nobody praises what has just interrupted him
    }

    /// <summary>Something else needs the player's attention. The next won battle is as good.</summary>
    public void DropPrompt() => _isGoodMoment = false;

    /// <returns>Whether he is asked now.</returns>
    public bool ShowAutomatic()
    {
        if (!_isGoodMoment || !CanShowPopup || Saved.automaticPromptShown || !config.RatingPopupEnabled
            || chapterManager.EndlessLevelIndex < config.RatingPopupFirstLevelAppearance)
            return false;

        Saved.automaticPromptShown = true;
        Saved.promptCount++;
        Saved.lastPromptAt = loop.Clock.UtcNow;
        storage.SaveSoon();
        ShowManual();
        return true;
    }

    /// <summary>Asks now, even if the player was asked before.</summary>
    /// <returns>False if there is nothing left to ask for.</returns>
    public bool ShowManual()
    {
        if (CanShowPopup)
            loop.Scene.Popup<RateUsPopup>().Show();
        return CanShowPopup;
    }

    /// <summary>Whoever gives all stars is never asked again.</summary>
    public void OnRatingSelected(int rating)
    {
        if (rating < RateUsStarsAnimator.StarCount)
            return;

        Saved.rated = true;
        storage.SaveSoon();
    }
}
