namespace Sproutmere;

/// <summary>
/// Finds opponents and books matches. A match counts from the search for an opponent on: whoever leaves it in any way has lost it,
/// even if the game was closed.
/// </summary>
public sealed class PvPManager(
    PvPRepository repository, PvPLeagueManager leagueManager, PvPRewardManager rewards, PvPLeaderboardManager leaderboard,
    PvPDailyWinRewardManager dailyWins, PvPOpponentProfileRepository opponents, SideModeConfigService rules, FeatureUnlockManager features,
    GameManager game, HapticManager haptics, IStorage storage, SignalBus signalBus, Randomness random) : IGameModeModule, IInitializable
{
    private const float CrownSpread = 0.3f; // share of the player's own cups
    private const int LeastCrownSpread = 3;

    public GameMode Mode => GameMode.PvP;
    public GameFeature Feature => GameFeature.PvP;
    public bool IsBattle => true;
    public Scenes Scene => Scenes.PvPScene;
    public ResourceFrom ResourceSource => ResourceFrom.PvP;
    public string World => leagueManager.CurrentLeagueData.World;
    public SideModeSettings Settings => rules.Get(Mode);
    public bool IsUnlocked => features.IsUnlocked(Feature);
    public bool IsRecentlyUnlocked => features.IsRecentlyUnlocked(Feature);
    public bool HasNotification => rewards.HasAnyClaimableReward() || dailyWins.HasClaimable;

    public PvPRepository Repository => repository;
    public PvPLeagueManager LeagueManager => leagueManager;

    /// <summary>Whom the player meets next, or has met last.</summary>
    public PvPOpponentProfile CurrentOpponentProfile { get; private set; }

    /// <summary>The name that the player has chosen. Empty if he hasn't.</summary>
    public string ChosenName => PlayerNames.Clean(Saved.name);

    public string PlayerName => ChosenName is { Length: > 0 } name ? name : LocalizationService.Get(LocalizationKey.default_player_name);
    public int PlayerAvatarIndex => Saved.avatarIndex;
    public Picture PlayerAvatar => repository.GetAvatar(PlayerAvatarIndex);

    private PvPStorage Saved => storage.Data.pvp;

    public void Initialize() => signalBus.Subscribe<StageEndedSignal>(OnStageEnded);

    public string LoseCutOffMatch()
    {
        if (!Saved.isMatchInProgress)
            return null;

        var cups = -leagueManager.CurrentLeagueData.GetCupsAtDefeat(leagueManager.CupAmount);
        Book(isWin: false);
        return LocalizationService.Get(LocalizationKey.match_cut_off, cups);
    }

    public void SetPlayerName(string name)
    {
        Saved.name = name;
        storage.SaveSoon();
    }

    public void SetPlayerAvatarIndex(int index)
    {
        Saved.avatarIndex = index;
        storage.SaveSoon();
    }

    /// <summary>Finds the next opponent. From now on the match counts.</summary>
    public void StartMatchmaking()
    {
        Saved.isMatchInProgress = true;
        CurrentOpponentProfile = opponents.CreateOpponentProfiles(1)[0] with
        {
            crownAmount = GetOpponentCrownAmount(),
            difficulty = Saved.league.difficulty,
        };
        storage.SaveSoon();
    }

    public void StartMatch() => game.StartLevel(Mode);

    /// <summary>Books the match as soon as it is decided.</summary>
    public void FinishMatch(bool isWin)
    {
        haptics.Vibrate(isWin ? HapticType.Success : HapticType.Failure);
        Book(isWin);
    }

    // The settings lead out of every battle.
    private void OnStageEnded(StageEndedSignal signal)
    {
        if (signal.lossReason == "Quit" && GameManager.Mode.HasFlag(Mode) && Saved.isMatchInProgress)
            Book(isWin: false);
    }

    private void Book(bool isWin)
    {
        var league = leagueManager.CurrentLeagueData;
        Saved.isMatchInProgress = false;
        Saved.league.earnedCup += isWin ? league.cupAtWin : league.cupAtLose;
        CountStreak(isWin, league);
        leaderboard.Activate();
        if (isWin)
        {
            leaderboard.AddCups(league.cupAtWin);
            dailyWins.RecordLevelWin();
        }

        storage.SaveSoon();
    }

    /// <summary>Whoever wins often meets stronger opponents, whoever loses often weaker ones.</summary>
    private void CountStreak(bool isWin, PvPLeagueData league)
    {
        var saved = Saved.league;
        (saved.winStreak, saved.loseStreak) = isWin ? (saved.winStreak + 1, 0) : (0, saved.loseStreak + 1);
        if (saved.winStreak < league.winStreakThreshold && saved.loseStreak < league.loseStreakThreshold)
            return;

        saved.difficulty = (DifficultyType)Math.Clamp((int)saved.difficulty + (isWin ? 1 : -1), (int)DifficultyType.Easy, (int)DifficultyType.Hard);
        saved.winStreak = saved.loseStreak = 0;
    }

    // About as many as the player has.
    private int GetOpponentCrownAmount()
    {
        var cups = leagueManager.CupAmount;
        var spread = Math.Max(LeastCrownSpread, (int)MathF.Ceiling(cups * CrownSpread));
        var least = Math.Max(0, cups - spread);
        return random.Range(least, Math.Max(least, Math.Min(leagueManager.CurrentLeagueData.promotionThreshold, cups + spread)) + 1);
    }
}
