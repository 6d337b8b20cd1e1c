namespace Sproutmere;

/// <summary>
/// A match of the league: both players plant, then their farms fight, round after round, until one of them has lost all lives.
/// <see cref="PlayMatch"/> leads from phase to phase. Whatever happens meanwhile is only noted, and counts if its phase still lasts.
/// </summary>
public sealed class PvPMatchController : Battle
{
    internal const int MAX_LIVES = 3;
    private const int MaxRound = 2 * MAX_LIVES - 1;
    private const float SecondsToCheer = 1; // while the farm falls

    private PvPManager _manager;
    private PvPMatchField _matchField;
    private PvPOpponent _opponent;
    private PvPDraft _draft;
    private PvPGamePanel _gamePanel;
    private PvPFinishPanel _finishPanel;
    private PvPFailPanel _failPanel;
    private MergeHintManager _mergeHintManager;
    private DragDropController _dragDropController;
    private TimeManager _timeManager;
    private BattleSide _loser; // of the present round, once it is decided
    private bool _isLastStand; // no more heroes come

    public PvPMatchPhase Phase { get; private set; }

    /// <summary>The present round, from 1.</summary>
    public int RoundCount => WaveIndex + 1;

    public int PlayerLives { get; private set; } = MAX_LIVES;
    public int OpponentLives { get; private set; } = MAX_LIVES;

    public override int WaveCount => MaxRound;
    public override string World => _manager.World;

    /// <summary>Whether somebody has lost his last life.</summary>
    public bool IsDecided => PlayerLives == 0 || OpponentLives == 0;

    /// <summary>Of the present round, once it is over.</summary>
    public bool HasWonRound => _loser == Opponent;

    public void Construct(
        PvPManager manager, PvPMatchField matchField, PvPOpponent opponent, PvPDraft draft, PvPGamePanel gamePanel, PvPFinishPanel finishPanel,
        PvPFailPanel failPanel, MergeHintManager mergeHintManager, DragDropController dragDropController, TimeManager timeManager)
    {
        _manager = manager;
        _matchField = matchField;
        _opponent = opponent;
        _draft = draft;
        _gamePanel = gamePanel;
        _finishPanel = finishPanel;
        _failPanel = failPanel;
        _mergeHintManager = mergeHintManager;
        _dragDropController = dragDropController;
        _timeManager = timeManager;
    }

    public override void ForceFinishLevel()
    {
        (_loser, OpponentLives) = (Opponent, 0);
        base.ForceFinishLevel();
    }

    public override void ForceFailLevel()
    {
        (_loser, PlayerLives) = (Player, 0);
        base.ForceFailLevel();
    }

    protected override float GetPlayerBaseMaxHealth() => _manager.LeagueManager.CurrentLeagueData.farmHealth;

    protected override int GetMaxSoldierCount() => _isLastStand ? 0 : _manager.Repository.mostHeroes;

    protected override Framing? GetFraming(WaveState state) => PvPMatchField.GetFraming(state);

    // Whatever it brings is the player's from now on, even if he closes the game before the result.
    protected override void OnStageEnded(bool win)
    {
        AudioManager.Instance.StopMusic(AudioType.PvPAmbiance);
        _manager.FinishMatch(win);
        PvPResultPanel result = win ? _finishPanel : _failPanel;
        result.SetRewards(_manager.LeagueManager.CurrentLeagueData, _manager.LeagueManager.CupAmount);
    }

    protected override Task PlayLastMotions() => ShowRoundResult();

    protected override AudioType GetFanfare(bool win) => win ? AudioType.PvPMatchVictory : AudioType.PvPMatchLose;

    protected override void SetupFirstWave()
    {
        _matchField.Build(World, AddBaseController);
        _opponent.TakeSeat(Opponent.SlotsManagers[0]);
        IsRunning = true;
        PlayMatch().Forget();
    }

    protected override void OnSideDestroyed(BattleSide side)
    {
        if (Phase != PvPMatchPhase.Fight)
            return; // somebody lost a moment before

        Phase = PvPMatchPhase.Result;
        _loser = side;
        if (side == Player)
            PlayerLives--;
        else
            OpponentLives--;
        SignalBus.Fire(new WaveEndedSignal(WaveIndex, isBossWave: false, isLost: side == Player));
        if (!IsDecided)
            return;

        Phase = PvPMatchPhase.End;
        EndStage(win: PlayerLives > 0, lossReason: PlayerLives > 0 ? null : "Base destroyed");
    }

    private async Task PlayMatch()
    {
        AudioManager.Instance.PlayMusic(AudioType.PvPAmbiance);
        _gamePanel.ShowLives(PlayerLives, OpponentLives);
        await _gamePanel.Introduce(_opponent.MoveSet.GetDeckSoldiers());
        TobLogger.LogAlways("Starting match");
        if (IsRunning) // developers can end it before
            await PlayRound();
        while (!IsDecided)
        {
            await ShowRoundResult();
            WaveIndex++;
            await PlayRound();
        }
    }

    private async Task PlayRound()
    {
        var isComeback = _loser == Player;
        (_loser, _isLastStand) = (null, false);
        TobLogger.LogAlways($"Starting round ({RoundCount})");
        foreach (var farm in Player.Bases.Concat(Opponent.Bases))
            farm.Restore();
        ChangeWaveState(WaveState.Constructing);

        var opponentsMoves = _opponent.PlayRound(RoundCount);
        _draft.Begin(isComeback);
        if (isComeback)
        {
            Phase = PvPMatchPhase.Comeback;
            await _draft.ChoosePerk();
        }

        Phase = PvPMatchPhase.Draft;
        await _draft.Place(SlotsManagers[0]);

        Phase = PvPMatchPhase.Waiting;
        TobLogger.LogAlways("Player moves finished");
        if (!opponentsMoves.IsCompleted)
            TobLogger.LogAlways("Player is waiting for opponent to finish moves");
        _gamePanel.Time.IsWaitingForOpponent = !opponentsMoves.IsCompleted;
        await opponentsMoves;
        _gamePanel.Time.IsWaitingForOpponent = false;

        Phase = PvPMatchPhase.Merge;
        if (_mergeHintManager.HasMergeableGroup())
        {
            _mergeHintManager.ShowMergeHints();
            await _gamePanel.Time.CountDown(_manager.Repository.mergeTime);
        }

        await Loop.Waits.While(() => !_dragDropController.IsEnabled, this); // or the sparks of a late merge would let him merge on
        Phase = PvPMatchPhase.Announcement;
        TobLogger.LogAlways($"Starting fight ({RoundCount})");
        _dragDropController.CancelActiveDrag();
        _dragDropController.IsEnabled = false;
        _mergeHintManager.ClearHighlights();
        _matchField.ShowAll();
        AudioManager.Instance.PlaySound(AudioType.PvPStartFight);
        await _gamePanel.Time.Announce(RoundCount);
        _dragDropController.IsEnabled = true;

        Phase = PvPMatchPhase.Fight;
        ChangeWaveState(WaveState.Playing);
        await WatchFight(_manager.Repository.secondsUntilRest);
        if (_loser == null)
            BeginLastStand();
        await WatchFight(_manager.Repository.secondsUntilFire);
        if (_loser == null)
            _gamePanel.Time.AnnounceFire();
        for (; _loser == null; await WatchFight(1))
            _matchField.Burn(Player, Opponent);
        _matchField.PutOut();
    }

    private void BeginLastStand()
    {
        _isLastStand = true;
        foreach (var side in (BattleSide[])[Player, Opponent])
        {
            side.UpdateSoldierCap(GetMaxSoldierCount());
            side.SlotsManagers[0].Rest();
        }

        _gamePanel.Time.AnnounceLastStand();
    }

    /// <summary>Ends at the latest with the fight.</summary>
    private Task WatchFight(float seconds)
    {
        var end = Loop.Time.Seconds + seconds;
        return Loop.Waits.While(() => _loser == null && Loop.Time.Seconds < end, this);
    }

    private async Task ShowRoundResult()
    {
        TobLogger.LogAlways(!IsDecided ? $"Finishing round, is win: {HasWonRound}"
            : PlayerLives > 0 ? "Finishing match with a win"
            : "Finishing match with a loss");
        _timeManager.SetDefaultTimeScale();
        _gamePanel.ShowLives(PlayerLives, OpponentLives);
        await this.Seconds(SecondsToCheer);
        foreach (var hero in Player.Soldiers.Concat(Opponent.Soldiers))
            hero.Leave();
        ClearWave();
        await _gamePanel.RoundInfo.Show(HasWonRound, PlayerLives, OpponentLives);
    }
}
