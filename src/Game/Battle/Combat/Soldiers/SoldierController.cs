namespace Sproutmere;

/// <summary>
/// A fighter of either side through all its lives. Made once for its kind, it waits in a pool, is placed, fights, falls and goes back.
/// Kinds with a way of their own override what they do differently.
/// </summary>
public abstract partial class SoldierController : Component, IBattler
{
    private static readonly string[] DeathEffects = ["death", "death-dusty"];

    private SignalBus _signalBus;
    private ProjectilePool _projectilePool;
    private FloatingTextController _floatingText;
    private BattleField _field;
    private SoldierManager _soldierManager;
    private AudioManager _audioManager;
    private HapticManager _hapticManager;
    private Special _special;
    private bool _isSkillUnlocked;
    private bool _isActivated;
    private bool _isGameplayPaused;

    public event Action<SoldierController> OnSoldierKilled;

    public event Action<SoldierController> OnSoldierDestroyed;

    public SoldierSettings Settings { get; private set; }
    public StatsController Stats { get; private set; }
    public HealthTarget HealthTarget { get; private set; }
    public StatusEffectsHandler StatusEffects { get; private set; }
    public SoldierFigure Figure { get; private set; }

    /// <summary>A hero's is its rank; an enemy's is 1 and its strength comes from the stage.</summary>
    public int Level { get; private set; } = 1;

    /// <summary>The farm it fights for, which also says whom it fights. Enemies have none.</summary>
    public BaseController BaseController
    {
        get;
        set
        {
            field = value;
            TargetLayer = value.TargetLayer;
            HealthTarget.Layer = value.SoldierLayer;
            OnTargetLayerSet();
        }
    }

    /// <summary>The wave was won while it stood or fell here.</summary>
    public bool IsWaveOver { get; private set; }

    StatsController IBattler.BattlerStats => Stats;

    /// <summary>What it plays as long as it is active: an engine.</summary>
    protected virtual AudioType ActiveSoundLoop => AudioType.Undefined;

    /// <summary>What it can do besides ordinary blows; null if nothing, or nothing yet.</summary>
    protected Special Special => _isSkillUnlocked ? _special : null;

    protected TargetingManager TargetingManager { get; private set; }

    private Animator Animator => Figure.Animator;

    /// <summary>Puts a fighter together: where it stands, what it looks like, and its health.</summary>
    /// <param name="figure">Its looks, from content/art/rig.</param>
    public static SceneObject Template(SoldierController soldier, SoldierSettings settings, string figure)
    {
        var thing = new SceneObject($"{settings.type}");
        thing.Add(new Canvas { InWorld = true });
        soldier.Figure = new SoldierFigure(settings, figure);
        soldier.Figure.JoinTo(thing);
        soldier.HealthTarget = new HealthTarget { HealthFill = soldier.Figure.HealthBar };
        soldier.StatusEffects = new StatusEffectsHandler();
        thing.Add(soldier);
        thing.Add(soldier.HealthTarget);
        thing.Add(soldier.StatusEffects);
        thing.Add(soldier.Figure);
        if (SoldierRoster.CreateSpecial(settings) is { } special)
            soldier._special = thing.Add(special);
        return thing;
    }

    public void Construct(
        SignalBus signalBus, TargetingManager targetingManager, ProjectilePool projectilePool, FloatingTextController floatingText,
        BattleField field, SoldierManager soldierManager, AudioManager audioManager, HapticManager hapticManager)
    {
        _signalBus = signalBus;
        _projectilePool = projectilePool;
        _floatingText = floatingText;
        _field = field;
        _soldierManager = soldierManager;
        _audioManager = audioManager;
        _hapticManager = hapticManager;
        TargetingManager = targetingManager;

        _signalBus.Subscribe<WaveStateSignal>(OnWaveStateChanged);
        _signalBus.Subscribe<WaveEndedSignal>(OnWaveEnded);
        _signalBus.Subscribe<StageEndedSignal>(OnStageEnded);
        _signalBus.Subscribe<GameplayPauseSignal>(OnGameplayPaused);
        HealthTarget.SetBattler(this);
        HealthTarget.OnDamaged += OnDamaged;
        HealthTarget.OnHealed += OnHealed;
        HealthTarget.OnDeath += Death;
        StatusEffects.SetController(this);
        Animator.HitReached += OnHitReached;
        Animator.Stepped += TriggerStep;
        Animator.Ended += OnMotionEnded;
    }

    /// <summary>Makes it a fighter of a kind, once.</summary>
    public void SetData(SoldierSettings settings)
    {
        Settings = settings;
        RecreateStatsController();
        MeasureBody();
        SetUpEffects();
        OnDataSet();
    }

    public void RecreateStatsController()
    {
        Stats = _soldierManager.CreateStatsController(Settings, PvPEnemy());
        HealthTarget.SetHealth(Stats.GetCurrentValue(StatType.Health));
    }

    public void UpdateLevel(int level)
    {
        Level = level;
        _isSkillUnlocked = IsSkillUnlocked();
        _attackInterval = new(0);
    }

    /// <summary>Lets it fight, as soon as nothing covers the battle.</summary>
    public void Activate()
    {
        _isActivated = true;
        ToggleActiveSoundLoop(true);
    }

    public void Deactivate()
    {
        _isActivated = false;
        HoldPosition();
    }

    /// <summary>Gives it back to its pool as good as new.</summary>
    public void Stash()
    {
        if (!Object.Active)
            return;

        ResetStates();
        Object.Active = false;
    }

    /// <summary>Changes a stat for the rest of this life. Health grows by as much as its maximum does.</summary>
    public void AddFactorToStat(StatType type, float factor)
    {
        Stats.AddFactor(type, factor);
        if (type != StatType.Health)
            return;

        var (health, max) = (HealthTarget.CurrentHealth, Stats.GetCurrentValue(StatType.Health));
        var gain = max - HealthTarget.MaxHealth;
        HealthTarget.SetMax(max);
        HealthTarget.LoadHealth(health + gain);
    }

    /// <summary>Whether it has learnt its special attack.</summary>
    public virtual bool IsSkillUnlocked() => true;

    public virtual bool PvPEnemy() => false;

    public virtual bool Boss() => false;

    public bool IsBase() => false;

    /// <summary>The enemies that it can call, so that they are ready.</summary>
    public virtual IReadOnlyList<SoldierSettings> GetSpawnData() => [];

    /// <summary>Once, when it has its stats and effects.</summary>
    protected virtual void OnDataSet() { }

    /// <summary>At the end of each life: time to zero what counts in a life.</summary>
    protected virtual void OnStatesReset() { }

    protected virtual void OnTargetLayerSet() { }

    protected void PlaySound(AudioType sound) => _audioManager.PlaySound(sound);

    protected override void OnDestroyed()
    {
        _signalBus.Unsubscribe<WaveStateSignal>(OnWaveStateChanged);
        _signalBus.Unsubscribe<WaveEndedSignal>(OnWaveEnded);
        _signalBus.Unsubscribe<StageEndedSignal>(OnStageEnded);
        _signalBus.Unsubscribe<GameplayPauseSignal>(OnGameplayPaused);
        OnSoldierDestroyed?.Invoke(this);
    }

    private void ToggleActiveSoundLoop(bool isOn)
    {
        if (ActiveSoundLoop == AudioType.Undefined)
            return;

        // All of a kind share one engine, which runs until the last of them stops.
        if (isOn)
            _audioManager.PlaySound(ActiveSoundLoop, dontDuplicate: true, loop: true);
        else if (!TargetingManager.Soldiers.Any(other => other.Soldier != this && other.Soldier.IsHeard(ActiveSoundLoop)))
            _audioManager.StopSound(ActiveSoundLoop);
    }

    private bool IsHeard(AudioType loop) => _isActivated && ActiveSoundLoop == loop;

    private void ResetStates()
    {
        // What holds it gives back what it took from the stats, so it has to end before they are reset.
        StatusEffects.ResetEffects();
        Stats.ResetFactors();
        EndStun();
        ResetMovement();
        (_isActivated, IsWaveOver) = (false, false);
        _currentTarget = null;
        _special?.Reset();
        HealthTarget.SetHealth(Stats.GetCurrentValue(StatType.Health));
        HealthTarget.ResetHealth();
        HealthTarget.SetShieldStatus(false);
        HealthTarget.SetImmune(false);
        ToggleActiveSoundLoop(false);
        Figure.ResetState();
        OnStatesReset();
    }

    private void OnDamaged(float amount)
    {
        Figure.Flinch();
        Special?.OnDamaged(amount);
        var place = HealthTarget.GetBarfillPosition();
        if (HealthTarget.LastDamageInfo.IsCritical)
            _floatingText.ShowCriticalDamageText(place, amount);
        else if (HealthTarget.Layer == Layers.ENEMY || PvPEnemy())
            _floatingText.ShowEnemyDamageText(place, amount);
        else
            _floatingText.ShowDefaultDamageText(place, amount);
    }

    private void OnHealed(float amount) => _floatingText.ShowHealText(HealthTarget.GetBarfillPosition(), amount);

    private void Death(IBattler attacker)
    {
        Deactivate();
        StatusEffects.ResetEffects();
        EndStun();
        OnSoldierKilled?.Invoke(this);
        _signalBus.Fire(new SoldierKilledSignal(this, attacker));
        Special?.OnKilled();
        ToggleActiveSoundLoop(false);
        PlaySound(AudioType.Death);
        _hapticManager.Vibrate(HapticType.Light);
        Animator.Play("death");
    }

    private void OnMotionEnded(string motion)
    {
        if (motion != "death" || !HealthTarget.IsDead)
            return;

        _field.Play(Loop.Random.Pick(DeathEffects), Transform.Point).Transform.LocalScale = new(Figure.Size);
        Stash();
    }

    private void OnWaveStateChanged(WaveStateSignal _)
    {
        if (Object.Active)
            _field.Play("dust", Transform.Point);
        Stash();
    }

    // Heroes see the end of a wave, and the last enemy while it falls.
    private void OnWaveEnded(WaveEndedSignal _)
    {
        IsWaveOver = Object.Active;
        Deactivate();
        if (Object.Active && !HealthTarget.IsDead)
            Figure.Cheer();
    }

    private void OnStageEnded(StageEndedSignal _) => Deactivate();

    // Fighters in a pool follow too, because one may be called while the battle is covered.
    private void OnGameplayPaused(GameplayPauseSignal signal)
    {
        _isGameplayPaused = signal.IsPaused;
        if (_isGameplayPaused)
            HoldPosition();
        UpdateAnimator();
    }
}

/// <param name="killedBy">May be missing.</param>
public readonly record struct SoldierKilledSignal(SoldierController soldier, IBattler killedBy);
