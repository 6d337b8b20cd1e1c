namespace Sproutmere;

/// <summary>
/// Grows heroes. In the fight it takes in water from the sprinkler, and whenever it has enough, it sends out a hero of its
/// rank. From merge level 9 on this is a diamond hero, and there is only one of it at a time.
/// </summary>
public sealed partial class PlaceablePlant : Placeable, IBattler
{
    private const float WaterAtStart = 0.7f; // of what a hero takes, so that no fight begins with waiting

    // How heroes leap onto the field
    private const float JumpSeconds = 0.35f;
    private const float JumpHeight = 1; // world units
    private const float JumpReach = 2;

    private readonly List<Flow> _flows = [];
    private ISoldierPool _soldierPool;
    private BattleRules _rules;
    private SignalBus _signalBus;
    private SoldierController _diamondSoldier;
    private bool _canSpawn = true;

    public HealthTarget HealthTarget { get; private init; }

    /// <summary>The water collected for the next hero.</summary>
    public float Water { get; private set; }

    /// <summary>The water it currently gets per second.</summary>
    public float CurrentFill => _flows.Sum(flow => flow.Rate);

    /// <summary>The water it needs for a hero.</summary>
    private float FillAmount => _rules.GetFillAmount(Settings);

    private bool IsGrowing => Slot.SlotsManager.WaveState == WaveState.Playing
        && _canSpawn && !HealthTarget.IsDead && !_diamondSoldier.Exists() && !IsPlantBlocked();

    public void Construct(ISoldierPool soldierPool, BattleRules rules, SignalBus signalBus) =>
        (_soldierPool, _rules, _signalBus) = (soldierPool, rules, signalBus);

    /// <summary>False while the player has it in hand.</summary>
    public bool IsShown => Object.ActiveInTree;

    public bool IsPlantBlocked() => Slot.IsBlocked();

    public bool IsPvPEnemy() => Slot?.BaseController.IsPvPEnemy() == true;

    /// <summary>The fight is over.</summary>
    public void Deactivate()
    {
        _flows.Clear();
        HideWater();
    }

    /// <summary>Adds a flow of water for some seconds.</summary>
    public void AddWithTime(float time, float amount)
    {
        if (!_canSpawn || !IsActive)
            return;

        _flows.Add(new(amount, time));
        if (IsGrowing)
            _effects.PlayParticle("drink", Transform.Point);
    }

    /// <summary>The blocker over it is gone.</summary>
    public void BecomeFree() => HealthTarget.IsTargetable = _rules.CanPlantsBeHit && !HealthTarget.IsDead;

    /// <summary>Stops the plant while there are enough heroes, or lets it grow again.</summary>
    public void SetSpawnState(bool canSpawn)
    {
        if (!canSpawn && _canSpawn)
            DropWater();
        _canSpawn = canSpawn;
        UpdateBadge();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        HealthTarget.SetBattler(this);
        HealthTarget.OnDamaged += OnDamaged;
        HealthTarget.OnDeath += OnDeath;
    }

    protected override void OnDataSet()
    {
        HealthTarget.SetHealth(Settings.health);
        _figure.Transform.KillTweens(complete: true);
        _figure.Transform.LocalScale = new(SizeOf(Settings.mergeLevel));
        ShowFigure();
        UpdateBadge();
    }

    protected override void OnPlaced()
    {
        HealthTarget.Layer = Slot.BaseController.PlantLayer;
        if (IsPvPEnemy())
        {
            ShowFigure();
            HealthTarget.HealthFill.SetFillSprite(Art.Get("ui/progress-red"));
        }

        HealthTarget.IsTargetable = _rules.CanPlantsBeHit && !IsPlantBlocked();
        Slot.SlotsManager.AddPlant(this);
        if (_rules.BuildsDuringFight)
            _soldierPool.AddToPlayerPoolExternal(Settings.soldierSettings);
        PlayPlaced();
        UpdateBadge();
        TobLogger.LogAlways($"Plant placed {Settings.soldierType} owner:{GetPlacementOwnerLabel()}");
    }

    /// <summary>At the start of each phase, the plant gets back its full health, loses its water, and may grow heroes.</summary>
    protected override void ChangeState(WaveState state)
    {
        var wasDead = HealthTarget.IsDead;
        DropWater();
        HealthTarget.ResetHealth();
        HealthTarget.IsTargetable = _rules.CanPlantsBeHit && Slot != null && !IsPlantBlocked();
        ForgetDiamondSoldier();
        _canSpawn = true;
        if (state == WaveState.Playing)
            Water = WaterAtStart * FillAmount;
        UpdateBadge();
        if (wasDead)
            PlayRevived();
    }

    // What is left of a step is lost with each hero: on slow computers that must not be more.
    protected override void OnPhysicsStep()
    {
        var poured = Pour(Loop.Time.PhysicsDelta);
        if (Slot == null || !IsGrowing)
            return;

        Water += poured;
        if (Water >= FillAmount)
        {
            Water = 0;
            Spawn();
        }

        ShowWater(isDrinking: poured > 0);
    }

    protected override void OnDisabled() => _flows.Clear();

    protected override void OnDestroyed()
    {
        ForgetDiamondSoldier();
        Slot?.SlotsManager.RemovePlant(this);
    }

    /// <summary>Advances all flows and returns the water they have brought.</summary>
    private float Pour(float seconds)
    {
        var poured = 0f;
        for (var i = _flows.Count - 1; i >= 0; i--)
        {
            var (rate, rest) = _flows[i];
            poured += rate * MathF.Min(seconds, rest);
            _flows[i] = new(rate, rest - seconds);
            if (rest <= seconds)
                _flows.RemoveAt(i);
        }

        return poured;
    }

    private void DropWater()
    {
        _flows.Clear();
        Water = 0;
        HideWater();
    }

    private void Spawn()
    {
        var soldier = _soldierPool.GetPlayer(Settings.soldierSettings, Settings.mergeLevel + 1, Slot.BaseController);
        var way = Loop.Random.InSphere() * JumpReach;
        soldier.Transform.Point = Transform.Point;
        soldier.Transform.JumpTo(Transform.Point + new Vector2(way.X, way.Y), JumpHeight, JumpSeconds)
            .Ease(Ease.InCubic).Then(soldier.Activate);
        PlaySpawned();
        if (!Settings.IsDiamond)
            return;

        ForgetDiamondSoldier();
        _diamondSoldier = soldier;
        _diamondSoldier.OnSoldierKilled += OnDiamondSoldierDied;
        HideWater();
        UpdateBadge();
    }

    private void OnDiamondSoldierDied(SoldierController _)
    {
        ForgetDiamondSoldier();
        UpdateBadge();
    }

    private void ForgetDiamondSoldier()
    {
        if (_diamondSoldier != null)
            _diamondSoldier.OnSoldierKilled -= OnDiamondSoldierDied;
        _diamondSoldier = null;
    }

    private void OnDeath(IBattler attacker)
    {
        HealthTarget.IsTargetable = false;
        HideWater();
        PlayDied();
        _signalBus.Fire(new PlantWitheredSignal(this, attacker));
    }

    /// <param name="Rate">Water a second.</param>
    private readonly record struct Flow(float Rate, float Seconds);
}
