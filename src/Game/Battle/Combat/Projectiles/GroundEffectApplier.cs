/*
 * Lays a patch on the ground that holds fighters with status effects while they are within its
 * radius. Template builds it, Construct must come before it is destroyed, and Activate starts the
 * countdown. Each update compares who is inside with who is held, ends the effects of those who
 * left and gives copies to those who came. Time running out or a wave signal ends it through
 * Deactivate.
 */
namespace Sproutmere;

/// <summary>A place on the ground that holds everyone who stands in it: mud, poison, fire. It lasts some seconds.</summary>
public sealed class GroundEffectApplier : Component
{
    /// <summary>
    /// One entry for each fighter and effect: two fighters under three effects make six. The copy
    /// is kept because EndEffect has to be given the one that was added.
    /// </summary>
    private readonly List<(SoldierController Soldier, StatusEffect Effect)> _appliedEffects = [];
    private readonly List<HealthTarget> _inside = [];
    private readonly List<SoldierController> _held = [];

    private TargetingManager _targetingManager;
    private SignalBus _signalBus;
    /// <summary>
    /// Null until Activate and again after Deactivate; OnUpdate does nothing meanwhile.
    /// </summary>
    private IReadOnlyList<StatusEffect> _effects;
    private Layers _targetLayers;
    private float _radius;
    private float _secondsLeft;

    /// <param name="look">What is seen of it, from content/effects, painted for a radius of one world unit.</param>
    public static GroundEffectApplier Template(string look)
    {
        var area = new GroundEffectApplier();
        var thing = new SceneObject("GroundEffect");
        thing.Add(new Particles(look) { PlaysWhenShown = true, Order = -1 });
        return thing.Add(area);
    }

    public void Construct(TargetingManager targetingManager, SignalBus signalBus)
    {
        (_targetingManager, _signalBus) = (targetingManager, signalBus);
        _signalBus.Subscribe<WaveStateSignal>(OnWaveStateChanged);
    }

    public void Activate(IReadOnlyList<StatusEffect> effects, float duration, float radius, Layers targetLayers)
    {
        (_effects, _secondsLeft, _radius, _targetLayers) = (effects, duration, radius, targetLayers);
        Transform.LocalScale = new(radius * BattleField.FigureScale);
    }

    /// <summary>Lets go of everyone and is gone.</summary>
    public void Deactivate()
    {
        // Death may have ended an effect already; EndEffect then finds nothing and returns false.
        foreach (var (soldier, effect) in _appliedEffects)
            soldier.StatusEffects.EndEffect(effect);
        _appliedEffects.Clear();
        _effects = null;
        Object.Destroy();
    }

    protected override void OnDestroyed() => _signalBus.Unsubscribe<WaveStateSignal>(OnWaveStateChanged);

    protected override void OnUpdate()
    {
        if (_effects == null)
            return;

        _secondsLeft -= Loop.Time.Delta;
        if (_secondsLeft <= 0)
        {
            Deactivate();
            return;
        }

        _targetingManager.GetSoldierTargets(Transform.Point, _radius, _targetLayers, _inside);
        // Backwards, because LetGo takes the fighter out of this list.
        for (var i = _held.Count - 1; i >= 0; i--)
        {
            if (!_inside.Contains(_held[i].HealthTarget))
                LetGo(_held[i]);
        }

        // Only newcomers are held, so effects don't pile up with each update.
        foreach (var target in _inside)
        {
            if (!_held.Contains(target.Soldier))
                Hold(target.Soldier);
        }
    }

    private void OnWaveStateChanged(WaveStateSignal _) => Deactivate();

    private void Hold(SoldierController soldier)
    {
        _held.Add(soldier);
        foreach (var template in _effects)
        {
            // A copy for each fighter, so that ending one's effect leaves the others' running.
            var effect = template.Clone();
            effect.SetForceProc(); // nobody stands in mud without getting stuck
            effect.SetManualEnd();
            _appliedEffects.Add((soldier, effect));
            soldier.StatusEffects.AddEffect(effect);
        }
    }

    private void LetGo(SoldierController soldier)
    {
        _held.Remove(soldier);
        for (var i = _appliedEffects.Count - 1; i >= 0; i--)
        {
            if (_appliedEffects[i].Soldier != soldier)
                continue;
            soldier.StatusEffects.EndEffect(_appliedEffects[i].Effect);
            _appliedEffects.RemoveAt(i);
        }
    }
}
