namespace Sproutmere;

/// <summary>A farm in the battle, which the enemies try to destroy. Its place is the front of its barn.</summary>
public sealed class BaseController : Component, IBattler
{
    private const float PushRadius = 3; // world units; enemies this near are pushed away when it is destroyed
    private const float PushStrengthMin = 1;
    private const float PushStrengthMax = 3;
    private const float BarnRadius = 1.2f; // world units
    private const float BarnDepth = 1.1f; // from its front to its middle

    private readonly List<HealthTarget> _near = [];

    private CameraManager _cameraManager;
    private FloatingTextController _floatingText;
    private TargetingManager _targetingManager;
    private BattleField _field;
    private IReadOnlyList<IStatBonus> _bonuses;

    public event Action OnBaseDestroyed;

    public event Action OnBaseRestored;

    /// <summary>Its health was restored from a saved game.</summary>
    public event Action OnBaseStateLoaded;

    /// <summary>Whether it is in ruins.</summary>
    public new bool IsDestroyed { get; private set; }

    public HealthTarget HealthTarget { get; private set; }
    public StatsController BattlerStats { get; private set; }

    /// <summary>The sides of its heroes, its plants and its enemies.</summary>
    public Layers SoldierLayer { get; init; } = Layers.PLAYER;

    /// <inheritdoc cref="SoldierLayer"/>
    public Layers PlantLayer { get; init; } = Layers.PLACEABLE;

    /// <inheritdoc cref="SoldierLayer"/>
    public Layers TargetLayer { get; init; } = Layers.ENEMY;

    /// <summary>Whether it fights another farm.</summary>
    internal bool IsInDuel => SoldierLayer != Layers.PLAYER;

    private BaseView View { get; set; }

    public static BaseController Template(BaseController farm = null)
    {
        farm ??= new BaseController();
        farm.View = new BaseView(farm.SoldierLayer);
        farm.HealthTarget = new()
        {
            Kind = TargetKind.Farm, HealthFill = farm.View.HealthBar, Layer = farm.SoldierLayer, Bulk = BarnRadius,
        };

        // Enemies gather around the middle of the barn, so those behind it are far enough up to be seen.
        var yard = new SceneObject("Yard");
        yard.Transform.LocalPoint = new(0, BarnDepth);
        yard.Add(new Canvas { InWorld = true });
        yard.Add(farm.HealthTarget);
        farm.View.JoinTo(yard, -BarnDepth);

        var thing = new SceneObject("Base");
        thing.Add(farm);
        thing.Add(yard);
        return farm;
    }

    /// <summary>A farm that fights another one, as in the league.</summary>
    public static BaseController ForDuel(bool isOpponents) => Template(isOpponents
        ? new()
        {
            SoldierLayer = Layers.ENEMY_SOLDIER,
            PlantLayer = Layers.ENEMY_PLACEABLE,
            TargetLayer = Layers.PLAYER_SOLDIER | Layers.PLAYER_PLACEABLE,
        }
        : new()
        {
            SoldierLayer = Layers.PLAYER_SOLDIER,
            PlantLayer = Layers.PLAYER_PLACEABLE,
            TargetLayer = Layers.ENEMY_SOLDIER | Layers.ENEMY_PLACEABLE,
        });

    public void Construct(
        CameraManager cameraManager, FloatingTextController floatingText, TargetingManager targetingManager, BattleField field,
        IReadOnlyList<IStatBonus> bonuses)
    {
        _bonuses = bonuses;
        _cameraManager = cameraManager;
        _floatingText = floatingText;
        _targetingManager = targetingManager;
        _field = field;
        HealthTarget.SetBattler(this);
        HealthTarget.OnDamaged += OnDamaged;
        HealthTarget.OnHealthChanged += _ => View.Show(HealthTarget.HealthRatio);
        HealthTarget.OnDeath += OnDeath;
    }

    public bool IsBase() => true;

    /// <summary>Whether it belongs to the opponent of a league match.</summary>
    public bool IsPvPEnemy() => (TargetLayer & (Layers.PLAYER_SOLDIER | Layers.PLAYER_PLACEABLE)) != 0;

    /// <summary>Sets its maximum health, and heals it completely. Bonuses are the player's alone.</summary>
    public void SetHealth(float health)
    {
        BattlerStats = new([new(StatType.Health, health)]);
        if (!IsPvPEnemy())
            BattlerStats.AddBonuses(_bonuses, new(BonusTargetKind.Base), StatsController.AllTypes);
        HealthTarget.SetHealth(BattlerStats.GetCurrentValue(StatType.Health));
    }

    /// <summary>Sets its health from a saved game.</summary>
    public void LoadHealth(float health)
    {
        HealthTarget.LoadHealth(health);
        SetDestroyed(health <= 0);
        OnBaseStateLoaded?.Invoke();
    }

    public void Restore()
    {
        HealthTarget.ResetHealth();
        SetDestroyed(false);
        OnBaseRestored?.Invoke();
    }

    private void SetDestroyed(bool isDestroyed)
    {
        IsDestroyed = isDestroyed;
        HealthTarget.IsTargetable = !isDestroyed;
        View.Show(HealthTarget.HealthRatio);
    }

    private void OnDamaged(float amount)
    {
        _cameraManager.SetShake(1, 0.1f, 0.2f);
        View.Flash();
        if (IsPvPEnemy())
            _floatingText.ShowEnemyDamageText(HealthTarget.GetBarfillPosition(), amount);
        else
            _floatingText.ShowDefaultDamageText(HealthTarget.GetBarfillPosition(), amount);
    }

    private void OnDeath(IBattler attacker)
    {
        _targetingManager.GetSoldierTargets(HealthTarget.Transform.Point, PushRadius, TargetLayer, _near);
        foreach (var target in _near)
            target.Soldier?.Knockback(HealthTarget.Transform.Point, Loop.Random.Range(PushStrengthMin, PushStrengthMax));
        _field.Play("farm-fall", HealthTarget.Transform.Point);
        SetDestroyed(true);
        OnBaseDestroyed?.Invoke();
    }
}

/// <param name="activeBaseCount">The number of farms that are left.</param>
public readonly record struct BaseDestroyedSignal(int activeBaseCount);
