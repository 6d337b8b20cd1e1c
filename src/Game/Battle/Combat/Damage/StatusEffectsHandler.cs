namespace Sproutmere;

/// <summary>The conditions that hold one fighter, and what is seen of them.</summary>
public sealed class StatusEffectsHandler : Component
{
    private static readonly (StatusEffectType Type, string Particle)[] Particles =
    [
        (StatusEffectType.Burning, "burning"),
        (StatusEffectType.Poison, "poisoned"),
        (StatusEffectType.Slow, "slowed"),
        (StatusEffectType.Freeze, "frozen"),
        (StatusEffectType.Frost, "frosty"),
    ];

    private readonly List<StatusEffect> _activeEffects = [];
    private readonly Particles[] _particles = new Particles[Particles.Length];
    private SoldierController _soldierController;

    public void SetController(SoldierController soldier) => _soldierController = soldier;

    /// <summary>Lets an effect begin, if its owner's chance comes true.</summary>
    public void AddEffect(StatusEffect effect)
    {
        if (effect.CanProc())
            Begin(effect);
    }

    /// <summary>Lets one of its own begin of each effect that a blow or shot brings, if its owner's chance comes true.</summary>
    public void AddCopies(IReadOnlyList<StatusEffect> templates)
    {
        for (var i = 0; i < templates.Count; i++)
        {
            if (templates[i].CanProc())
                Begin(templates[i].Clone());
        }
    }

    /// <returns>Whether it was still running here.</returns>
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
}
