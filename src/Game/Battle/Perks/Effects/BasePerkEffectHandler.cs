namespace Sproutmere;

/// <summary>Turns a perk into changes of the running battle. Each kind of perk has such a class.</summary>
public abstract class BasePerkEffectHandler : IDisposable
{
    public PerkData PerkData { get; private set; }

    /// <summary>Whether it lasts until it is disposed. All others are finished as soon as they are applied.</summary>
    public virtual bool IsLasting => false;

    protected PerkBlackboard PerkBlackboard { get; private set; }
    protected float Value => PerkData.EffectParams.effectValue;

    /// <summary>The number of whole steps, rounded up: 1.5 means two.</summary>
    protected int Times => (int)MathF.Ceiling(Value);

    public void Construct(PerkBlackboard perkBlackboard) => PerkBlackboard = perkBlackboard;

    /// <summary>Whether the perk would change anything in the battle as it stands. Only then may it be offered.</summary>
    public virtual bool IsOfUse() => true;

    /// <summary>The plants that are sure to gain from a perk.</summary>
    public virtual IEnumerable<PlaceablePlant> FindPlants(PerkData perk) => [];

    public void Apply(PerkData perk)
    {
        PerkData = perk;
        OnApplied();
    }

    public virtual void Dispose() { }

    protected abstract void OnApplied();

    /// <summary>A random selection, as many as the perk affects.</summary>
    protected IEnumerable<T> PickTargets<T>(IEnumerable<T> targets)
    {
        var all = targets.ToArray();
        PerkBlackboard.Random.Shuffle(all);
        return all.Take(Math.Max(1, PerkData.EffectParams.targetCount));
    }
}
