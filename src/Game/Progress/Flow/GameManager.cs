namespace TobHelper;

/// <summary>Knows whether the player is in the menu, in a battle or at its end, and leads from one to the other.</summary>
public sealed class GameManager(
    SignalBus signalBus, IStorage storage, TimeManager timeManager, GameLoop loop, AppVersion version, ChapterManager chapterManager,
    Advertisement advertisement, NoAdsManager noAdsManager, GameModeManager gameModeManager)
    : IInitializable
{
    private string _cutOffMatch; // what the player still has to hear of it

    /// <summary>What is or was played last; it stays when the menu returns.</summary>
    public static GameMode Mode
    {
        get => Present.Mode;
        set => Present.Mode = value;
    }

    /// <summary>Whether that is the campaign, as it is before anything was played.</summary>
    public static bool IsInCampaign => Mode == GameMode.None || Mode.HasFlag(GameMode.Default);

    public GameState State { get; private set; }

    private static PresentMode Present => GameLoop.Current.Shared<PresentMode>();

    public void Initialize()
    {
        ForgetStageOfOtherVersion();
        if (storage.Data.chapters.isLevelWon)
            chapterManager.ProgressNextLevel(); // the game was closed right after the battle
        string[] cutOffMatches = [.. gameModeManager.Modules.Select(mode => mode.LoseCutOffMatch())]; // each is booked, and the first is told
        _cutOffMatch = cutOffMatches.FirstOrDefault(news => news != null);
        ChangeState(GameState.StandBy);
        signalBus.Fire(new PlayerLoginSignal(storage.Data.lastLoginTime));
        storage.Data.lastLoginTime = loop.Clock.UtcNow;
        storage.SaveSoon();
    }

    public void ChangeState(GameState gameState)
    {
        State = gameState;
        signalBus.Fire(new GameStateSignal(gameState));
    }

    public void FailLevel() => ChangeState(GameState.Fail);

    public void FinishLevel() => ChangeState(GameState.Finish);

    public void StartLevel(GameMode mode)
    {
        // Another battle gives up the saved one, which the campaign offers to continue.
        if (gameModeManager.Get(mode) is { IsBattle: true } && storage.Data.levelProgress.HasActiveGame)
            ClearSavedGame();

        Mode = mode;
        var scene = gameModeManager.TryGetScene(mode, out var modeScene) ? modeScene : GetNonModeScene(mode);
        advertisement.TryShowBeforeLevelInterstitial(_ => SceneLoader.LoadAsync(scene));
    }

    /// <summary>Tells that the game was closed in a battle of a side mode, which is lost with it.</summary>
    /// <returns>False if there is nothing to tell.</returns>
    public bool TellOfCutOffMatch()
    {
        if (_cutOffMatch == null)
            return false;

        Toast.Show(_cutOffMatch);
        _cutOffMatch = null;
        return true;
    }

    /// <summary>Forgets the battle that could be continued.</summary>
    public void ClearSavedGame()
    {
        storage.Data.levelProgress = new();
        storage.SaveSoon();
    }

    /// <summary>After a won level: back to the menu, one level further.</summary>
    public void ProceedToNextLevel()
    {
        chapterManager.ProgressNextLevel();
        TryShowInterstitial();
    }

    public void LoadMainMenu() => TryShowInterstitial();

    public void LoadScene(Scenes scene)
    {
        if (scene == Scenes.MainMenu)
            TryShowInterstitial();
        else
            SceneLoader.LoadAsync(scene);
    }

    /// <summary>Leads back to the menu. On the way there may be an ad, and after it an offer to get rid of ads.</summary>
    public void TryShowInterstitial()
    {
        advertisement.TryShowPendingStageInterstitial(isShown =>
        {
            if (!isShown || !noAdsManager.TryShowScheduledNoAdsPopup(NoAdsOfferType.None, LoadMenu))
                LoadMenu();
        });

        static void LoadMenu() => SceneLoader.LoadAsync(Scenes.MainMenu);
    }

    public void PauseGame() => timeManager.PauseGame();

    public void UnPauseGame() => timeManager.UnPauseGame();

    public static Scenes GetNonModeScene(GameMode mode) =>
        mode.HasFlag(GameMode.LuckyRoll) ? Scenes.LuckyRollScene : Scenes.GameScene;

    private void ForgetStageOfOtherVersion()
    {
        var data = storage.Data;
        if (data.lastVersion == version.Text)
            return;

        data.previousVersion = data.lastVersion;
        data.lastVersion = version.Text;
        ClearSavedGame();
    }

    private sealed class PresentMode
    {
        public GameMode Mode;
    }
}
