namespace Sproutmere;

/// <summary>A flying shot: straight on, after a target, to a place on the ground, or out and back.</summary>
public sealed class Projectile : Component
{
    private const float DefaultLifeTime = 7.5f; // seconds
    private const float HitRadius = 0.45f; // world units, for fighters of ordinary size
    private const float ArrivalDistance = 0.25f;

    private readonly SceneObject _visual = new("Visual");
    private readonly Sprite _sprite = new() { Order = 1 }; // above the fighters
    private readonly List<Effect> _effects = [];
    private readonly List<StatusEffect> _statusEffects = [];
    private readonly List<HealthTarget> _touched = new(16); // those it is flying through, who are not hit again
    private readonly List<HealthTarget> _found = new(16);

    private TargetingManager _targetingManager;
    private BattleField _field;
    private Particles _trail;

    private Layers _targetLayer;
    private float _speed;
    private float _lifeTimeRemaining;
    private float _range;
    private Vector2 _firedPosition;
    private bool _isPiercing;
    private bool _ignoresOthers;
    private float? _areaRadius;
    private HealthTarget _guidedTarget;
    private HealthTarget _onlyTarget;
    private HealthTarget _ignoredTarget;
    private Vector2? _groundTarget;
    private Action<Vector2> _onGroundReached;
    private Transform _boomerangReturn;
    private bool _isReturning;

    /// <summary>It has hit a target. Its effects follow right after this.</summary>
    public event Action<HealthTarget> OnHit;

    /// <summary>The flight has ended, with or without a hit.</summary>
    public event Action OnGone;

    public ProjectileSettings Settings { get; private set; }

    /// <summary>Who fired it.</summary>
    public IBattler Owner { get; private set; }

    /// <summary>Creates a shot for the pool.</summary>
    public static SceneObject Template(ProjectileSettings settings)
    {
        var projectile = new Projectile { Settings = settings };
        var thing = new SceneObject("Projectile");
        projectile._visual.Transform.LocalScale = new(BattleField.FigureScale * settings.Size);
        projectile._visual.Add(projectile._sprite);
        thing.Add(projectile._visual);
        thing.Add(projectile);
        return thing;
    }

    public void Construct(TargetingManager targetingManager, BattleField field, SignalBus signalBus)
    {
        _targetingManager = targetingManager;
        _field = field;
        signalBus.Subscribe<WaveStateSignal>(_ => Recall());
        signalBus.Subscribe<WaveEndedSignal>(_ => Recall());
    }

    public void SetOwner(IBattler owner) => Owner = owner;

    public void AddEffects(IReadOnlyList<Effect> effects) => _effects.AddRange(effects);

    /// <summary>Adds effects that are copied for everyone it hits.</summary>
    public void AddStatusEffects(IReadOnlyList<StatusEffect> effects) => _statusEffects.AddRange(effects);

    /// <summary>Makes it follow a target. If the target dies, the shot continues straight on.</summary>
    public void SetGuided(HealthTarget target, Vector2 startUp)
    {
        _guidedTarget = target;
        if (startUp != Vector2.Zero)
            Transform.Up = startUp;
    }

    public void SetPiercing() => _isPiercing = true;

    /// <summary>Limits the flight to this many world units.</summary>
    public void SetRange(float range) => _range = range;

    /// <summary>Makes it hit everyone around its target.</summary>
    public void SetAreaOfEffect(float radius) => _areaRadius = radius;

    /// <summary>Sends it over all fighters to a place on the ground, where it hits everyone around.</summary>
    public void SetAttackGround(Vector2 position, float aoeRadius, Action<Vector2> onReached) =>
        (_groundTarget, _areaRadius, _onGroundReached) = (position, aoeRadius, onReached);

    /// <summary>Makes it pass through everyone and come back at the end of its range.</summary>
    public void SetBoomerang(Transform owner)
    {
        _boomerangReturn = owner;
        _isPiercing = true;
    }

    /// <summary>Makes it pass through plants and farms without a hit.</summary>
    public void SetIgnoreBase() => _ignoresOthers = true;

    /// <summary>Makes it hit only this target. If it also follows it, its flight ends where the target dies.</summary>
    public void SetAssignedTarget(HealthTarget target, bool ignoresOthers) => _onlyTarget = ignoresOthers ? target : null;

    /// <param name="speed">World units a second.</param>
    /// <param name="ignored">Someone whom it passes without a hit, or null.</param>
    public void Fire(Layers targetLayer, float speed, HealthTarget ignored = null)
    {
        (_targetLayer, _speed, _firedPosition, _ignoredTarget) = (targetLayer, speed, Transform.Point, ignored);
        _isPiercing |= Settings.IsPiercing;
        if (Settings.Range > 0)
            _range = Settings.Range;
        _lifeTimeRemaining = _range > 0 ? float.PositiveInfinity : DefaultLifeTime;

        _sprite.Picture = Loop.Random.Pick(Settings.Pictures);
        if (Settings.Colors.Count > 0)
            _sprite.Look = _sprite.Look with { Tint = Loop.Random.Pick(Settings.Colors) };
        _visual.Transform.LocalPoint = Vector2.Zero;
        _visual.Active = true;
        if (Settings.Muzzle != null)
            _field.Play(Settings.Muzzle, Transform.Point, Transform.Rotation);
        if (Settings.Trail != null)
            (_trail ??= AddTrail()).Play();
    }

    /// <summary>Ends the flight, and resets the shot for its next use.</summary>
    public void DestroyProjectile()
    {
        OnGone?.Invoke();
        Reset();
        Object.Active = false;
    }

    // On a slow computer, a frame is long enough to fly past somebody. So it looks around as often as on others.
    protected override void OnUpdate()
    {
        var steps = Math.Max(1, MathF.Round(Loop.Time.UnscaledDelta / GameTime.PhysicsStep));
        for (var step = 0; step < steps && _speed != 0; step++)
            Fly(Loop.Time.Delta / steps);
    }

    private void Fly(float seconds)
    {
        Steer(seconds);
        Transform.Point += Transform.Up * _speed * seconds;
        if (Settings.Spin != 0)
            _visual.Transform.LocalRotation += Settings.Spin * seconds;

        _lifeTimeRemaining -= seconds;
        if (_groundTarget is { } place)
            FlyToGround(place, seconds);
        else if (_lifeTimeRemaining <= 0 || IsAtItsEnd(seconds))
            DestroyProjectile();
        else
            StrikeTouched();
    }

    // Shots fly at the height of the bodies, but targets are found by their feet.
    private Vector2 GroundPoint => Transform.Point - new Vector2(0, HealthTarget.UsualHeight);

    private void Steer(float seconds)
    {
        if (_guidedTarget != null && !(_guidedTarget.Exists() && _guidedTarget.IsValid))
        {
            if (_guidedTarget == _onlyTarget)
                _range = Vector2.Distance(_firedPosition, _guidedTarget.Centre);
            _guidedTarget = null;
        }

        if (_isReturning)
            Transform.Up = _boomerangReturn.Point - Transform.Point;
        else if ((_groundTarget ?? _guidedTarget?.Centre) is { } aim && aim != Transform.Point)
            Transform.Up = Vector2.Lerp(
                Transform.Up, Vector2.Normalize(aim - Transform.Point), Math.Clamp(seconds * Settings.TurnSpeed, 0, 1));
    }

    private void FlyToGround(Vector2 place, float seconds)
    {
        var (whole, rest) = (Vector2.Distance(_firedPosition, place), Vector2.Distance(Transform.Point, place));
        var share = whole > 0 ? Math.Clamp(rest / whole, 0, 1) : 0;
        _visual.Transform.Point = Transform.Point + new Vector2(0, 4 * share * (1 - share) * Settings.Arc);
        if (rest > MathF.Max(0.2f, _speed * seconds) && _lifeTimeRemaining > 0)
            return;

        _onGroundReached(place);
        _targetingManager.GetTargets(place, _areaRadius ?? 0, _targetLayer, _found);
        Burst();
        DestroyProjectile();
    }

    /// <summary>Whether it has reached the end of its range, or its owner on the way back.</summary>
    private bool IsAtItsEnd(float seconds)
    {
        if (_isReturning)
        {
            return !_boomerangReturn.Object.Exists()
                || Vector2.Distance(Transform.Point, _boomerangReturn.Point) < MathF.Max(ArrivalDistance, _speed * seconds);
        }

        if (_range <= 0 || Vector2.Distance(Transform.Point, _firedPosition) < _range)
            return false;

        _isReturning = _boomerangReturn != null;
        _touched.Clear();
        return !_isReturning;
    }

    private void StrikeTouched()
    {
        _targetingManager.GetTargets(GroundPoint, HitRadius, _targetLayer, _found);
        for (var i = _touched.Count - 1; i >= 0; i--)
        {
            if (!_found.Contains(_touched[i]))
                _touched.RemoveAt(i);
        }

        for (var i = 0; i < _found.Count; i++)
        {
            var target = _found[i];
            if (_touched.Contains(target) || !CanHit(target))
                continue;

            _touched.Add(target);
            ApplyHit(target);
            return; // others at this place are hit in the next frames, if it pierces
        }
    }

    private bool CanHit(HealthTarget target) =>
        target != _ignoredTarget && (_onlyTarget == null || target == _onlyTarget)
        && !(_ignoresOthers && target.Kind != TargetKind.Fighter);

    private void ApplyHit(HealthTarget target)
    {
        if (target == _guidedTarget)
            _guidedTarget = null;
        OnHit?.Invoke(target);
        if (_areaRadius is { } radius)
            _targetingManager.GetTargets(target.NearestPoint(GroundPoint), radius, _targetLayer, _found);
        else
        {
            _found.Clear();
            _found.Add(target);
        }

        Burst();
        if (!_isPiercing)
            DestroyProjectile();
    }

    private void Burst()
    {
        if (Settings.Impact != null)
            _field.Play(Settings.Impact, Transform.Point);
        if (Settings.ImpactSound != AudioType.Undefined)
            AudioManager.Instance.PlaySound(Settings.ImpactSound);
        SoldierController.Strike(_found, _effects, _statusEffects);
    }

    private Particles AddTrail()
    {
        var trail = new Particles(Settings.Trail);
        var thing = new SceneObject("Trail");
        thing.Transform.LocalScale = new(BattleField.FigureScale);
        thing.Add(trail);
        Object.Add(thing);
        return trail;
    }

    private void Reset()
    {
        (_speed, _range, _areaRadius, _onlyTarget, _guidedTarget) = (0, 0, null, null, null);
        (_isPiercing, _ignoresOthers, _isReturning, _boomerangReturn) = (false, false, false, null);
        (_groundTarget, _onGroundReached, OnHit, OnGone) = (null, null, null, null);
        _effects.Clear();
        _statusEffects.Clear();
        _touched.Clear();
        _visual.Active = false;
        _visual.Transform.LocalRotation = 0;
        _trail?.Clear();
    }

    private void Recall()
    {
        if (Object.Active)
            DestroyProjectile();
    }
}
