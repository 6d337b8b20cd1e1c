namespace Sproutmere;

/// <summary>An enemy. It starts to fight when it enters the play area.</summary>
public class EnemyController : SoldierController
{
    private static readonly (float Seconds, float Side)[] DustOfBoss = [(0.15f, -0.9f), (0.4f, 0.9f), (0.7f, -0.3f), (1, 0.5f)];

    private const float LeastMarchSpeed = 4.5f; // world units a second, on the way in
    private const float Caution = 2; // world units beyond its reach, at which it stops hurrying

    private ISoldierPool _soldierPool;
    private EnemyRepository _enemies;
    private CameraManager _cameraManager;
    private BattleRules _rules;
    private TimeManager _timeManager;
    private Canvas _canvas;
    private int _stepCount;
    private bool _isWounded;

    /// <summary>Whether another enemy called it.</summary>
    public bool IsSummon { get; set; }

    public bool IsBoss => EnemySettings.IsBoss();

    protected override float FriendRoom => Field.Settings.EnemyRoom;

    public bool IsInCombat { get; private set; }

    protected override AudioType ActiveSoundLoop => EnemySettings.engineSound;

    protected EnemySettings EnemySettings => (EnemySettings)Settings;

    public void Construct(
        ISoldierPool soldierPool, EnemyRepository enemies, CameraManager cameraManager, BattleRules rules, TimeManager timeManager)
    {
        (_soldierPool, _enemies, _cameraManager, _rules, _timeManager) = (soldierPool, enemies, cameraManager, rules, timeManager);
        _canvas = Object.Get<Canvas>();
        HealthTarget.OnDamaged += OnDamaged;
        TargetLayer = Layers.PLAYER | Layers.PLACEABLE;
        HealthTarget.Layer = Layers.ENEMY;
    }

    public override bool Boss() => IsBoss;

    public override IReadOnlyList<SoldierSettings> GetSpawnData() => [.. EnemySettings.calls.Select(_enemies.GetSettings)];

    /// <summary>Brings another enemy into the fight, if it has any to call.</summary>
    internal void CallTo(Vector2 point)
    {
        if (EnemySettings.calls is { Count: > 0 } calls)
            _soldierPool.SpawnCustomEnemy(_enemies.GetSettings(Loop.Random.Pick(calls)), point);
    }

    /// <summary>Applies the strength of its wave, and restores full health.</summary>
    public void SetWaveFactors(EnemyStatFactors factors)
    {
        Stats.AddFactor(StatType.Health, factors.health);
        Stats.AddFactor(StatType.Attack, factors.attack);
        Stats.AddFactor(StatType.SpecialAttack, factors.attack);
        Stats.AddFactor(StatType.SpecialBurnDamage, factors.attack);
        HealthTarget.SetHealth(Stats.GetCurrentValue(StatType.Health));
    }

    /// <summary>For enemies that are placed inside the play area.</summary>
    public void ForceAreaEntered() => EnterCombat();

    protected override void OnEnabled() => HealthTarget.IsTargetable = !_rules.AreEnemiesSafeOnTheirWay;

    // Nobody wants to watch how the field between two armies gets smaller.
    protected override float Pace =>
        Transform.Point.Y > Field.Settings.Front && DistanceTo(CurrentTarget) > Stats.GetCurrentValue(StatType.Range) + Caution
            ? MathF.Max(LeastMarchSpeed, base.Pace)
            : base.Pace;

    protected override HealthTarget FindTarget() =>
        IsInCombat ? TargetingManager.GetNearest(Transform.Point, TargetLayer, Settings.ignorance) : null;

    internal override void TriggerAttack()
    {
        base.TriggerAttack();
        Shake(isSpecial: false);
    }

    protected override void TriggerStep()
    {
        if (EnemySettings.stepSounds is { Count: > 0 } steps)
            PlaySound(steps[_stepCount++ % steps.Count]);
    }

    protected override void TargetMissingUpdate() =>
        Walk(-Vector2.UnitY, MathF.Max(LeastMarchSpeed, Stats.GetCurrentValue(StatType.MoveSpeed)));

    protected override void OnEnteredPlayArea() => EnterCombat();

    protected override void OnFalling()
    {
        if (!IsBoss)
            return;

        _canvas.Order = 1; // before all who beat him
        _timeManager.ShowSlowly();
        PlaySound(AudioType.BattleBoss);
        _cameraManager.SetShake(0.5f, 0.1f, 0.6f);
        foreach (var (seconds, side) in DustOfBoss)
            this.After(seconds, () => Field.Play("dust", Transform.Point + new Vector2(side * Radius, 0)));
    }

    protected override void OnStatesReset()
    {
        IsInCombat = false;
        IsSummon = false;
        _isWounded = false;
        _canvas.Order = 0;
    }

    /// <summary>Shakes the camera, for enemies with heavy attacks.</summary>
    internal void Shake(bool isSpecial)
    {
        var (intensity, duration) = isSpecial
            ? (EnemySettings.camShakeSpecialIntensity, EnemySettings.camShakeSpecialDuration)
            : (EnemySettings.camShakeIntensity, EnemySettings.camShakeDuration);
        if (intensity > 0)
            _cameraManager.SetShake(intensity, 0.1f, duration);
    }

    // Everybody hears that the first blow has hit a boss.
    private void OnDamaged(float damage)
    {
        if (!IsBoss || _isWounded)
            return;

        _isWounded = true;
        PlaySound(AudioType.BattleBoss);
        _cameraManager.SetShake(0.3f, 0.1f, 0.25f);
        Field.Play("hit-critical", Transform.Point + new Vector2(0, Radius));
    }

    private void EnterCombat()
    {
        IsInCombat = true;
        HealthTarget.IsTargetable = true;
    }
}

public readonly record struct EnemySoldierSpawnedSignal(EnemyController enemy);
