using System.Numerics;

namespace Sproutmere.Engine;

/// <summary>
/// Plays hits, splashes and puffs wherever they are needed and uses them again. They lie below the pool's object,
/// in its scale: on the field that is the scale of the figures.
/// </summary>
public sealed class EffectPool : Component
{
    private readonly Dictionary<string, List<Effect>> _effects = [];

    /// <summary>Where the effects stand among what is drawn in the world, as for every <see cref="Visual"/>.</summary>
    public int Layer { get; init; }

    /// <inheritdoc cref="Layer"/>
    public int Order { get; init; } = 1;

    /// <summary>
    /// Plays an effect at a point of the world. The caller may move, colour or stop it, or hang it on a thing, until it is over.
    /// </summary>
    public Effect Play(string name, Vector2 point, float rotation = 0)
    {
        var effect = Take(name);
        effect.Transform.Point = point;
        effect.Transform.LocalRotation = rotation;
        effect.Play();
        return effect;
    }

    /// <summary>Creates copies in advance, so that none has to be created when it is needed.</summary>
    public void Prepare(string name, int count)
    {
        while (CopiesOf(name).Count < count)
            Create(name);
    }

    private Effect Take(string name)
    {
        var effects = CopiesOf(name);

        // A copy may have been destroyed together with the object it was moved to.
        for (var i = effects.Count - 1; i >= 0; i--)
        {
            if (!effects[i].Exists())
                effects.RemoveAt(i);
            else if (!effects[i].Object.Active)
            {
                effects[i].Reset();
                if (effects[i].Object.Parent != Object)
                    Object.Add(effects[i].Object);
                return effects[i];
            }
        }

        return Create(name);
    }

    private Effect Create(string name)
    {
        var effect = new Effect(name) { Layer = Layer, Order = Order, HidesWhenOver = true };
        Object.Add(new SceneObject(name) { Active = false }).Add(effect);
        CopiesOf(name).Add(effect);
        return effect;
    }

    private List<Effect> CopiesOf(string name)
    {
        if (!_effects.TryGetValue(name, out var effects))
            _effects[name] = effects = [];
        return effects;
    }
}
