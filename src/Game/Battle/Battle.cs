namespace Sproutmere;

/// <summary>
/// What every battle has: farms with their boards, fighters, a limit of heroes, and an end. Each mode derives its own course from
/// it; perks, tools and all others who take part know only this class.
/// </summary>
public abstract partial class Battle : Component, ISceneService
{
    /// <summary>What the player sees of the last enemy's fall, or of a boss's, however much of a hurry he is in.</summary>
    protected const float SecondsOfFall = 1.2f;

    private const float SecondsBeforeResult = 3;

    private StageManager _stageManager;
    private CameraManager _cameraManager;
    private DeckManager _deckManager;
    private CurrencyManager _currencyManager;
    private BattleField _field;

    /// <summary>The player's farms, boards and heroes.</summary>
    public BattleSide Player { get; } = new();

    /// <summary>Those of the other player; empty in a battle against enemies.</summary>
    public BattleSide Opponent { get; } = new();

    /// <summary>The wave or round being prepared or fought.</summary>
    public int WaveIndex { get; protected set; }

    public abstract int WaveCount { get; }

    /// <summary>Whether there is another chance to build, so that coins are still of use.</summary>
    public virtual bool CanStillPlace => true;

    public virtual bool IsLastWave => false;

    /// <summary>Whether the heroes will have won in a moment, so that nothing new should interrupt them.</summary>
    public virtual bool IsNearlyWon => false;

    /// <summary>Where it takes place: one of content/art/board/world.json.</summary>
    public virtual string World => "meadow";

    /// <summary>Whether it has begun and nobody has won or lost yet.</summary>
    public bool IsRunning { get; protected set; }

    public IReadOnlyList<SlotsManager> SlotsManagers => Player.SlotsManagers;
    public IReadOnlyList<BaseController> Bases => Player.Bases;
    public bool HasMultipleBases => Bases.Count > 1;

    protected SignalBus SignalBus { get; private set; }
    protected GameManager GameManager { get; private set; }
    protected ISoldierPool SoldierPool { get; private set; }

    /// <summary>Whether something covers the battle.</summary>
    protected bool IsPaused => _field.IsPaused;

    public void Construct(
        SignalBus signalBus, GameManager gameManager, StageManager stageManager, ISoldierPool soldierPool, CameraManager cameraManager,
        DeckManager deckManager, CurrencyManager currencyManager, BattleField field)
    {
        SignalBus = signalBus;
        GameManager = gameManager;
        SoldierPool = soldierPool;
        _stageManager = stageManager;
        _cameraManager = cameraManager;
        _deckManager = deckManager;
        _currencyManager = currencyManager;
        _field = field;
        stageManager.SetActiveStage(this);
    }

    /// <summary>Adds a farm with its board, to the side for which its heroes fight.</summary>
    public void AddBaseController(BaseController farm)
    {
        var side = farm.IsPvPEnemy() ? Opponent : Player;
        farm.OnBaseDestroyed += () => OnBaseDestroyed(side);
        farm.SetHealth(GetPlayerBaseMaxHealth());
        side.Add(farm);
    }

    /// <summary>The remaining health of the player's farms, from 0 to 1.</summary>
    public float GetTotalHealthRatio() =>
        Bases.Sum(farm => farm.HealthTarget.CurrentHealth) / Bases.Sum(farm => farm.HealthTarget.MaxHealth);

    /// <summary>What reports call a field: "2_Base_3_Ring".</summary>
    public string GetAreaType() => $"{Bases.Count}_Base_{SlotsManagers[0].GetMaxRing()}_Ring";

    /// <summary>
    /// Whoever takes a payment within a battle calls this right after the player has got what he paid for, so that both outlive the
    /// program. A battle that can't be continued has nothing to save.
    /// </summary>
    public virtual void Save()
    {
    }

    /// <summary>Wins at once, for developers.</summary>
    public virtual void ForceFinishLevel() => EndStage(win: true, lossReason: "");

    /// <summary>Loses at once, for developers.</summary>
    public virtual void ForceFailLevel() => EndStage(win: false, lossReason: "");

    /// <summary>Builds the field and begins the first wave.</summary>
    protected abstract void SetupFirstWave();

    /// <summary>The health of each farm.</summary>
    protected abstract float GetPlayerBaseMaxHealth();

    /// <summary>The last farm of a side has fallen.</summary>
    protected abstract void OnSideDestroyed(BattleSide side);

    /// <summary>How the camera looks at a phase; null to leave it where it is.</summary>
    protected virtual Framing? GetFraming(WaveState state) =>
        SlotsManagers.Count == 0
            ? null
            : _cameraManager.Settings.Get(state, SlotsManagers.Count, SlotsManagers[0].GetMaxRing(), SlotsManagers[0].Transform.Point.Y);

    protected override void OnCreated()
    {
        SignalBus.Subscribe<WaveStateSignal>(OnWaveStateChanged);
        FollowFighters();
    }

    // All others have subscribed before, so that they are ready when the battle begins.
    protected override void OnStarted()
    {
        SignalBus.Subscribe<GameStateSignal>(OnGameStateChanged);
        GameManager.ChangeState(GameState.Playing);
    }

    protected override void OnDestroyed() => _stageManager.SetActiveStage(null);

    /// <summary>Lets the player have exactly so many coins, whatever is left of the last battle.</summary>
    protected void SetCoins(float amount, string source)
    {
        _currencyManager.Save(CurrencyType.Coin, 0);
        CurrencyLabel.Find(Scene, CurrencyType.Coin)?.SetValue(amount, immediate: true); // or they would seem to melt away
        _currencyManager.Add(CurrencyType.Coin, amount, ResourceInfo.Source(ResourceFrom.Progression, source));
    }

    /// <summary>Tells everyone that the player builds, or that the fight begins.</summary>
    protected void ChangeWaveState(WaveState state)
    {
        TobLogger.LogAlways($"WaveState -> {state} ({WaveIndex}/{WaveCount})");
        SignalBus.Fire(new WaveStateSignal(state, WaveIndex, WaveCount));
    }

    /// <summary>Ends the battle, once. The result follows when the last motions are over.</summary>
    /// <param name="lossReason">Null after a win.</param>
    protected void EndStage(bool win, string lossReason)
    {
        if (!IsRunning)
            return;

        TobLogger.LogAlways($"Ending stage (win -> {win} / wave -> {WaveIndex}/{WaveCount})");
        IsRunning = false;
        SignalBus.Fire(new StageEndedSignal(win, WaveIndex, lossReason));
        OnStageEnded(win);
        GameManager.ClearSavedGame();
        Conclude(win).Forget();
    }

    private async Task Conclude(bool win)
    {
        await PlayLastMotions();
        ShowResult(win);
    }

    /// <summary>What the player still sees before the result.</summary>
    protected virtual Task PlayLastMotions() => this.Sequence().Wait(SecondsBeforeResult).HurriesWithPress(from: SecondsOfFall).Task;

    /// <summary>The moment of the end, when the rewards are settled.</summary>
    protected virtual void OnStageEnded(bool win) { }

    protected virtual AudioType GetFanfare(bool win) => win ? AudioType.LevelEnd : AudioType.LevelFail;

    protected virtual void ShowResult(bool win)
    {
        AudioManager.Instance.PlaySound(GetFanfare(win));
        if (win)
            GameManager.FinishLevel();
        else
            GameManager.FailLevel();
    }

    private void OnBaseDestroyed(BattleSide side)
    {
        TobLogger.LogAlways($"Base destroyed ({side.ActiveBaseCount + 1}/{side.Bases.Count})"); // with this one
        AudioManager.Instance.PlaySound(AudioType.BaseEliminate);
        if (side == Player)
            SignalBus.Fire(new BaseDestroyedSignal(side.ActiveBaseCount));
        if (side.ActiveBaseCount < 1)
            OnSideDestroyed(side);
    }

    private void OnGameStateChanged(GameStateSignal signal)
    {
        if (signal.state == GameState.Playing)
            SetupFirstWave();
        else
            ClearWave();
    }

    private void OnWaveStateChanged(WaveStateSignal signal)
    {
        if (GetFraming(signal.state) is { } framing)
            _cameraManager.GlideTo(framing);
    }
}
