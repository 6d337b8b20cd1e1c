namespace Sproutmere;

/// <summary>A patch on the ground, such as mud. Its effects hold everyone who stands in it, for as long as they do.</summary>
public sealed class GroundEffectApplier : Component
{
    private readonly Dictionary<SoldierController, StatusEffect[]> _held = [];
    private readonly List<HealthTarget> _inside = [];

    private TargetingManager _targetingManager;
    private IReadOnlyList<StatusEffect> _effects;
    private Layers _targetLayers;
    private float _radius;
    private float _secondsLeft;

    /// <param name="look">Its effect from content/effects, made for a radius of one world unit.</param>
    public static GroundEffectApplier Template(string look)
    {
        var area = new GroundEffectApplier();
        var thing = new SceneObject("GroundEffect");
        thing.Add(new Particles(look) { PlaysWhenShown = true, Order = -1 });
        return thing.Add(area);
    }

    public void Construct(TargetingManager targetingManager, SignalBus signalBus)
    {
        _targetingManager = targetingManager;
        signalBus.Subscribe<WaveStateSignal>(_ => Deactivate());
    }

    public void Activate(IReadOnlyList<StatusEffect> effects, float duration, float radius, Layers targetLayers)
    {
        (_effects, _secondsLeft, _radius, _targetLayers) = (effects, duration, radius, targetLayers);
        Transform.LocalScale = new(radius * BattleField.FigureScale);
    }

    /// <summary>Releases everyone and destroys the patch.</summary>
    public void Deactivate()
    {
        foreach (var soldier in _held.Keys)
            LetGo(soldier);
        _effects = null;
        Object.Destroy();
    }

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
        foreach (var soldier in _held.Keys)
        {
            if (!_inside.Contains(soldier.HealthTarget))
                LetGo(soldier);
        }

        foreach (var target in _inside)
        {
            if (!_held.ContainsKey(target.Soldier))
                Hold(target.Soldier);
        }
    }

    private void Hold(SoldierController soldier)
    {
        _held[soldier] = [.. _effects.Select(effect => effect.Clone())];
        foreach (var effect in _held[soldier])
        {
            effect.SetForceProc(); // mud always works, whatever the owner's chances
            effect.SetManualEnd();
            soldier.StatusEffects.AddEffect(effect);
        }
    }

    private void LetGo(SoldierController soldier)
    {
        _held.Remove(soldier, out var effects);
        foreach (var effect in effects)
            soldier.StatusEffects.EndEffect(effect);
    }
}
