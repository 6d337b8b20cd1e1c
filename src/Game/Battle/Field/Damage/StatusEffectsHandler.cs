namespace Sproutmere;

/// <summary>The status effects of one fighter, and their look.</summary>
public sealed class StatusEffectsHandler : Component
{
    private static readonly (StatusEffectType Type, string Particles)[] Looks =
    [
        (StatusEffectType.Burning, "burning"),
        (StatusEffectType.Poison, "poisoned"),
        (StatusEffectType.Slow, "slowed"),
        (StatusEffectType.Freeze, "frozen"),
        (StatusEffectType.Frost, "frosty"),
    ];

    private readonly List<StatusEffect> _activeEffects = [];
    private readonly Particles[] _particles = new Particles[Looks.Length];

    private SoldierController _soldierController;

    public void SetController(SoldierController soldier) => _soldierController = soldier;

    public bool Has(StatusEffectType type)
    {
        foreach (var effect in _activeEffects)
        {
            if (effect.StatusType == type)
                return true;
        }

        return false;
    }

    /// <summary>Starts an effect, if its owner's chance succeeds.</summary>
    public void AddEffect(StatusEffect effect)
    {
        if (effect.CanProc())
            Begin(effect);
    }

    /// <summary>Starts a copy of each effect of an attack, if its owner's chance succeeds.</summary>
    public void AddCopies(IReadOnlyList<StatusEffect> templates)
    {
        for (var i = 0; i < templates.Count; i++)
        {
            if (templates[i].CanProc())
                Begin(templates[i].Clone());
        }
    }

    /// <returns>Whether it was still active.</returns>
    public bool EndEffect(StatusEffect effect)
    {
        if (!_activeEffects.Remove(effect))
            return false;

        effect.End();
        UpdateParticles();
        return true;
    }

    public void ResetEffects()
    {
        while (_activeEffects.Count > 0)
            EndEffect(_activeEffects[^1]);
    }

    protected override void OnUpdate()
    {
        // A tick can kill the fighter, which ends all effects.
        for (var i = _activeEffects.Count - 1; i >= 0; i = Math.Min(i, _activeEffects.Count) - 1)
        {
            var effect = _activeEffects[i];
            effect.Step(Loop.Time.Delta);
            if (effect.IsOver)
                EndEffect(effect);
        }
    }

    private void Begin(StatusEffect effect)
    {
        if (_soldierController.HealthTarget.IsDead)
            return;

        for (var i = _activeEffects.Count - 1; i >= 0 && !effect.Stackable; i--)
        {
            if (_activeEffects[i].StatusType == effect.StatusType)
                EndEffect(_activeEffects[i]);
        }

        _activeEffects.Add(effect);
        effect.Begin(_soldierController);
        if (effect.IsOver)
            EndEffect(effect);
        UpdateParticles();
    }

    private void UpdateParticles()
    {
        for (var i = 0; i < Looks.Length; i++)
        {
            if (Has(Looks[i].Type))
                (_particles[i] ??= _soldierController.Figure.AddParticles(Looks[i].Particles)).Play();
            else
                _particles[i]?.Clear();
        }
    }
}
