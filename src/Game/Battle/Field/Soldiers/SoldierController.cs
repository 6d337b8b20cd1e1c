namespace Sproutmere;

/// <summary>
/// A fighter of either side. It is created once and then reused: it waits in a pool, is placed, fights, dies and returns to the pool.
/// What makes a kind special is in its <see cref="Special"/>.
/// </summary>
public abstract partial class SoldierController : Component, IBattler
{
    private const float BossFallSpeed = 0.35f; // he takes his time

    private static readonly string[] DeathEffects = ["death", "death-dusty"];

    private SignalBus _signalBus;
    private ProjectilePool _projectilePool;
    private FloatingTextController _floatingText;
    private BattleField _field;
    private SoldierManager _soldierManager;
    private HapticManager _hapticManager;
    private Special _special;
    private bool _isSkillUnlocked;
    private bool _isActivated;

    public event Action<SoldierController> OnSoldierKilled;

    public event Action<SoldierController> OnSoldierDestroyed;

    public SoldierSettings Settings { get; private set; }
    public StatsController Stats { get; private set; }
    public HealthTarget HealthTarget { get; private set; }
    public StatusEffectsHandler StatusEffects { get; private set; }
    public SoldierFigure Figure { get; private set; }

    /// <summary>The rank of a hero. Always 1 for enemies, whose strength depends on the stage.</summary>
    public int Level { get; private set; } = 1;

    /// <summary>The farm for which it fights, and which determines its targets. Null for enemies.</summary>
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

    StatsController IBattler.BattlerStats => Stats;

    /// <summary>The sound while it is active, such as an engine.</summary>
    protected virtual AudioType ActiveSoundLoop => AudioType.Undefined;

    /// <summary>Its special attack, or null if it has none or hasn't unlocked it.</summary>
    protected Special Special => _isSkillUnlocked ? _special : null;

    protected TargetingManager TargetingManager { get; private set; }

    protected BattleField Field => _field;

    /// <summary>The distance to friends, as a share of both radii.</summary>
    protected virtual float FriendRoom => _field.Settings.HeroRoom;

    private Animator Animator => Figure.Animator;

    /// <summary>Creates a fighter for the pool.</summary>
    /// <param name="figure">The character of content/art/rig that it looks like.</param>
    /// <param name="special">Its special attack, if it has one.</param>
    public static SceneObject Template(SoldierController soldier, SoldierSettings settings, string figure, Special special)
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
        if (special != null)
            soldier._special = thing.Add(special);
        return thing;
    }

    public void Construct(
        SignalBus signalBus, TargetingManager targetingManager, ProjectilePool projectilePool, FloatingTextController floatingText,
        BattleField field, SoldierManager soldierManager, HapticManager hapticManager)
    {
        _signalBus = signalBus;
        _projectilePool = projectilePool;
        _floatingText = floatingText;
        _field = field;
        _soldierManager = soldierManager;
        _hapticManager = hapticManager;
        TargetingManager = targetingManager;

        _signalBus.Subscribe<WaveStateSignal>(OnWaveStateChanged);
        _signalBus.Subscribe<WaveEndedSignal>(OnWaveEnded);
        _signalBus.Subscribe<StageEndedSignal>(_ => Deactivate());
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

    /// <summary>Sets its kind. Called once, after it was created.</summary>
    public void SetData(SoldierSettings settings)
    {
        Settings = settings;
        RecreateStatsController();
        MeasureBody();
        Figure.SetSize(_field.Settings.FighterSize);
        OnDataSet();
    }

    public void RecreateStatsController()
    {
        Stats = _soldierManager.CreateStatsController(Settings, PvPEnemy());
        HealthTarget.SetHealth(Stats.GetCurrentValue(StatType.Health));
        SetUpEffects();
    }

    public void UpdateLevel(int level)
    {
        Level = level;
        _isSkillUnlocked = IsSkillUnlocked();
        _attackInterval = new(0);
    }

    /// <summary>Starts it. If the battle is paused, it waits for the end of the pause.</summary>
    public void Activate()
    {
        _isActivated = true;
        UpdateAnimator();
        ToggleActiveSoundLoop(true);
    }

    public void Deactivate()
    {
        _isActivated = false;
        HoldPosition();
    }

    /// <summary>Resets it and returns it to its pool.</summary>
    public void Stash()
    {
        if (!Object.Active)
            return;

        ResetStates();
        Object.Active = false;
    }

    /// <summary>Goes, if it still stands there, in a cloud of dust.</summary>
    public void Leave()
    {
        if (Object.Active)
            _field.Play("dust", Transform.Point);
        Stash();
    }

    /// <summary>Changes a stat for the rest of its life. More maximum health also heals by that amount.</summary>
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

    /// <summary>Whether it can use its special attack.</summary>
    public virtual bool IsSkillUnlocked() => true;

    public virtual bool PvPEnemy() => false;

    public virtual bool Boss() => false;

    /// <summary>The enemies that it can call into the fight.</summary>
    public virtual IReadOnlyList<SoldierSettings> GetSpawnData() => [];

    /// <summary>Called once, when its stats and effects are ready.</summary>
    protected virtual void OnDataSet() { }

    /// <summary>Called at the end of each life.</summary>
    protected virtual void OnStatesReset() { }

    protected virtual void OnTargetLayerSet() { }

    /// <summary>It has just been beaten.</summary>
    protected virtual void OnFalling() { }

    protected void PlaySound(AudioType sound) => AudioManager.Instance.PlaySound(sound);

    protected override void OnDestroyed() => OnSoldierDestroyed?.Invoke(this);

    private void ToggleActiveSoundLoop(bool isOn)
    {
        if (ActiveSoundLoop == AudioType.Undefined)
            return;

        // All fighters with this sound share it, so it only stops with the last of them.
        if (isOn)
            AudioManager.Instance.PlaySound(ActiveSoundLoop, dontDuplicate: true, loop: true);
        else if (!TargetingManager.Soldiers.Any(other => other.Soldier is { } soldier && soldier != this && soldier.IsHeard(ActiveSoundLoop)))
            AudioManager.Instance.StopSound(ActiveSoundLoop);
    }

    private bool IsHeard(AudioType loop) => _isActivated && ActiveSoundLoop == loop;

    private void ResetStates()
    {
        // Status effects undo their changes of the stats, so they have to end before the stats are reset.
        StatusEffects.ResetEffects();
        Stats.ResetFactors();
        EndStun();
        ResetMovement();
        _isActivated = false;
        _currentTarget = null;
        _special?.Reset();
        HealthTarget.SetHealth(Stats.GetCurrentValue(StatType.Health));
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
        Special?.OnKilled(); // whoever it calls belongs to the wave, which would otherwise be won by now
        OnSoldierKilled?.Invoke(this);
        _signalBus.Fire(new SoldierKilledSignal(this, attacker));
        ToggleActiveSoundLoop(false);
        PlaySound(AudioType.Death);
        _hapticManager.Vibrate(HapticType.Light);
        Animator.Play("death");
        OnFalling();
    }

    private void OnMotionEnded(string motion)
    {
        if (motion != "death" || !HealthTarget.IsDead)
            return;

        _field.Play(Loop.Random.Pick(DeathEffects), Transform.Point).Transform.LocalScale = new(Figure.Size);
        if (Boss())
            Figure.FadeAway().Then(Stash);
        else
            Stash();
    }

    private void OnWaveStateChanged(WaveStateSignal _) => Leave();

    // Called for all heroes, and for the last enemy, which is still dying.
    private void OnWaveEnded(WaveEndedSignal _)
    {
        Deactivate();
        if (Object.Active && !HealthTarget.IsDead)
            Figure.Cheer();
    }

    private void OnGameplayPaused(GameplayPauseSignal signal)
    {
        if (signal.IsPaused)
            HoldPosition();
        UpdateAnimator();
    }
}

/// <param name="killedBy">May be null.</param>
public readonly record struct SoldierKilledSignal(SoldierController soldier, IBattler killedBy);
