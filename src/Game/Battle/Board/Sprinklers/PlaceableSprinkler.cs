namespace Sproutmere;

/// <summary>
/// Turns in the middle of a board. Its pipe damages the enemies that it passes over, and some kinds have an extra effect on
/// plants, heroes or enemies.
/// </summary>
public sealed class PlaceableSprinkler : Placeable, IBattler
{
    private const float FadeSeconds = 0.2f;
    private const int SectorBehind = 6; // above it on the screen

    private SignalBus _signalBus;
    private SprinklerManager _sprinklerManager;
    private SprinklerHitBehaviorBuilder _hitBehaviors;
    private TargetingManager _targets;
    private VFXManager _effects;
    private BattleRules _rules;
    private ISprinklerPlantHitBehavior _plantHit;
    private ISprinklerAllyHitBehavior _allyHit;
    private ISprinklerEnemyHitBehavior _enemyHit;
    private bool _isHitting;

    public SprinklerFigure Figure { get; private init; }
    public StatsController Stats { get; private set; }
    public StatsController BattlerStats => Stats;
    public ISprinklerRotationBehavior RotationBehavior { get; private set; }

    /// <summary>Its total damage to enemies in the current fight, before armour and critical hits.</summary>
    public float TotalDamageCausedByWave { get; private set; }

    public static PlaceableSprinkler Template()
    {
        var sprinkler = new PlaceableSprinkler { Figure = SprinklerFigure.Template() };
        return new SceneObject("Sprinkler").With(sprinkler.Figure).Add(sprinkler);
    }

    public void Construct(
        SignalBus signalBus, SprinklerManager sprinklerManager, SprinklerHitBehaviorBuilder hitBehaviors,
        TargetingManager targets, VFXManager effects, BattleRules rules)
    {
        _signalBus = signalBus;
        _sprinklerManager = sprinklerManager;
        _hitBehaviors = hitBehaviors;
        _targets = targets;
        _effects = effects;
        _rules = rules;
    }

    public bool IsPvPEnemy() => Slot.BaseController.IsPvPEnemy();

    /// <summary>Sets how many rings the pipes reach.</summary>
    public void ActivatePipe(int rings) => Figure.PipeCount = rings;

    /// <summary>Makes a stat stronger for the rest of the run.</summary>
    public void AddFactorToStat(StatType statType, float factor) => Stats.AddFactor(statType, factor);

    /// <summary>Called in each frame of a fight.</summary>
    public void Turn(SprinklerSlot slot)
    {
        var before = slot.Rotation;
        RotationBehavior.Rotate(slot);
        Figure.Rotation = slot.Rotation;
        if (_isHitting)
            Sweep(BoardShape.SprinklerAngle(before), BoardShape.Turn(before, slot.Rotation));
    }

    /// <summary>The water is off until the next phase.</summary>
    public void Rest() => _isHitting = Figure.IsWatering = false;

    /// <summary>Half transparent, so that the player can see the plants behind while he has one in hand.</summary>
    public void Transparent() => FadeTo(0.5f);

    public void Opaque() => FadeTo(1);

    protected override void OnCreated()
    {
        base.OnCreated();
        _signalBus.Subscribe<PlaceableActivatedSignal>(OnPlaceableActivated);
        _signalBus.Subscribe<PlaceableDroppedSignal>(_ => Opaque());
        _signalBus.Subscribe<StageEndedSignal>(signal => Figure.IsBroken |= !signal.win);
    }

    protected override void OnDataSet()
    {
        var type = Settings.sprinklerType;
        Figure.Show(type);
        RotationBehavior = Object.Add(ISprinklerRotationBehavior.Create(type));
        _plantHit = _hitBehaviors.BuildPlantHit(Settings);
        _allyHit = _hitBehaviors.BuildAllyHit(Settings);
        _enemyHit = _hitBehaviors.BuildEnemyHit(Settings);
        if (_rules.BuildsDuringFight)
            ChangeState(WaveState.Playing);
    }

    protected override void OnPlaced()
    {
        Stats = _sprinklerManager.CreateStatsController(Settings, IsPvPEnemy());
        var slot = (SprinklerSlot)Slot;
        Figure.Rotation = slot.Rotation;
        Figure.Body.Active = slot.HasBody;
        slot.BaseController.OnBaseDestroyed += ShowState;
        slot.BaseController.OnBaseRestored += ShowState;
        slot.BaseController.OnBaseStateLoaded += ShowState;
        slot.BaseController.HealthTarget.OnDamaged += OnFarmDamaged;
        ShowState();
        Figure.Transform.LocalScale = new(0.7f);
        Figure.Transform.ScaleTo(1, 0.35f).Ease(Ease.OutBack);
        TobLogger.LogAlways($"Sprinkler placed {Settings.sprinklerType} owner:{GetPlacementOwnerLabel()}");
    }

    protected override void ChangeState(WaveState state)
    {
        _isHitting = Figure.IsWatering = state == WaveState.Playing;
        if (_isHitting)
        {
            TotalDamageCausedByWave = 0;
            Opaque();
            RotationBehavior.OnChangeState(state);
        }
        else if (Slot is SprinklerSlot slot)
        {
            Figure.Rotation = slot.Rotation;
            Opaque();
        }
    }

    protected override void OnDestroyed()
    {
        if (Slot == null)
            return;

        Slot.BaseController.OnBaseDestroyed -= ShowState;
        Slot.BaseController.OnBaseRestored -= ShowState;
        Slot.BaseController.OnBaseStateLoaded -= ShowState;
        Slot.BaseController.HealthTarget.OnDamaged -= OnFarmDamaged;
    }

    /// <summary>Touches everyone that the pipe passes over when it turns from an angle by some degrees.</summary>
    private void Sweep(float angle, float turn)
    {
        var reach = BoardShape.Reach(Figure.PipeCount);
        if (_plantHit != null)
        {
            foreach (var plant in Slot.SlotsManager.Plants)
            {
                if (!plant.IsPlantBlocked() && IsSwept(plant.Slot.Transform.Point, angle, turn, reach))
                    _plantHit.Hit(this, plant);
            }
        }

        // A hit may kill its target, and others may appear.
        var soldiers = _targets.Soldiers;
        for (var i = soldiers.Count - 1; i >= 0; i--)
        {
            if (i < soldiers.Count && soldiers[i] is { IsDead: false } target && IsSwept(target.Transform.Point, angle, turn, reach))
                Touch(target);
        }
    }

    private bool IsSwept(Vector2 point, float angle, float turn, float reach)
    {
        var way = BoardShape.Flat(point - Transform.Point);
        if (way.LengthSquared() > reach * reach)
            return false;

        var ahead = BoardShape.Turn(angle, Transform.Angle(way));
        return turn > 0 ? ahead > 0 && ahead <= turn : ahead < 0 && ahead >= turn;
    }

    private void Touch(HealthTarget target)
    {
        if ((target.Layer & Slot.BaseController.TargetLayer) == 0)
        {
            _allyHit?.Hit(this, target.Soldier);
            return;
        }

        _enemyHit?.Hit(this, target.Soldier);
        var attack = Stats.GetCurrentValue(StatType.Attack);
        if (attack <= 0)
            return;

        if (target.Layer == Layers.ENEMY)
            TotalDamageCausedByWave += attack;
        BattleCalculator.CalculateBattle(StatType.Attack, 1, target, this, target.OwnerBattler, isAoE: false);
        AudioManager.Instance.PlaySound(Settings.sprinklerType switch
        {
            SprinklerType.Wine => AudioType.VineSprinklerHit,
            SprinklerType.Divine => AudioType.DivineSprinklerHit,
            SprinklerType.Clockwork => AudioType.ClockworkSprinklerHit,
            _ => AudioType.DefaultSprinklerHit,
        });
        _effects.PlaySprinklerHit(Settings.sprinklerType, target.Transform.Point);
    }

    private void ShowState() => Figure.IsBroken = Slot.BaseController.IsDestroyed;

    private void OnFarmDamaged(float _) => Figure.Flash();

    private void FadeTo(float alpha)
    {
        Figure.KillTweens();
        Figure.Animate(Figure.Look.Alpha, alpha, FadeSeconds, value => Figure.Look = Figure.Look with { Alpha = value }).Unscaled();
    }

    private void OnPlaceableActivated(PlaceableActivatedSignal signal)
    {
        if (signal.placeable.PlaceableType == PlaceableType.Plant
            && Slot?.SlotsManager.GetPlantSlot(RingType.Inner, SectorBehind)?.IsOccupied() == true)
            Transparent();
    }
}
