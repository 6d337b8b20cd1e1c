namespace Sproutmere;

/// <summary>
/// Flames on a farm or a plant that was struck by fire. Only fighters suffer from a burn, through <see cref="BurningEffect"/>: this one
/// just shows for as long that there was fire.
/// </summary>
public sealed class Burning : Component
{
    private const float FarmSize = 1.7f; // of the flames, beside those on a fighter

    private readonly IntervalChecker _burnInterval = new(0); // until the next flame leaps up
    private readonly IntervalChecker _totalInterval = new(0);
    private Particles _particles;
    private HealthTarget _healthTarget;
    private BattleField _field;

    public void Construct(BattleField field) => _field = field;

    /// <summary>Sets something on fire. If it burns already, it goes on burning from now.</summary>
    /// <param name="duration">Seconds.</param>
    /// <param name="tick">Seconds between flames that leap up.</param>
    public static void Light(HealthTarget target, float duration, float tick)
    {
        if (!target.IsValid)
            return;

        var fire = target.Object.Find<Burning>();
        if (fire == null)
        {
            fire = new Burning();
            var thing = new SceneObject(nameof(Burning));
            thing.Add(fire);
            target.Object.Add(thing);
        }

        fire.Burn(duration, tick, target);
    }

    public void Burn(float duration, float tick, HealthTarget target)
    {
        (_burnInterval.Interval, _totalInterval.Interval) = (tick, duration);
        _burnInterval.Update();
        _totalInterval.Update();
        if (_healthTarget != null)
            return;

        _healthTarget = target;
        _healthTarget.OnDeath += OnTargetDeath;
        _particles = _field.Play("burning", target.Transform.Point);
        _particles.Transform.LocalScale = new(target.Kind == TargetKind.Farm ? FarmSize : 1);
    }

    /// <summary>Puts the fire out.</summary>
    public void Stop() => Object.Destroy();

    protected override void OnUpdate()
    {
        if (_totalInterval.IsReady())
        {
            Stop();
            return;
        }

        if (!_burnInterval.IsReady())
            return;

        _burnInterval.Update();
        _field.Play("flare", _healthTarget.Transform.Point + new Vector2(Loop.Random.Range(-_healthTarget.Bulk, _healthTarget.Bulk), 0));
    }

    protected override void OnDestroyed()
    {
        _particles?.Stop();
        if (_healthTarget != null)
            _healthTarget.OnDeath -= OnTargetDeath;
    }

    private void OnTargetDeath(IBattler attacker) => Stop();
}
