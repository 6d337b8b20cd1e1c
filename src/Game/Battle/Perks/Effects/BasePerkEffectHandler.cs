namespace Sproutmere;

/// <summary>Turns a perk into changes of the running battle. Each kind of perk has such a class.</summary>
public abstract class BasePerkEffectHandler : IDisposable
{
    public PerkData PerkData { get; private set; }

    /// <summary>It goes on until it is disposed. All others are done with once they are applied.</summary>
    public virtual bool IsLasting => false;

    protected PerkBlackboard PerkBlackboard { get; private set; }
    protected float Value => PerkData.EffectParams.effectValue;

    /// <summary>How often a step is taken that can only be taken whole: 1.5 is twice.</summary>
    protected int Times => (int)MathF.Ceiling(Value);

    public void Construct(PerkBlackboard perkBlackboard) => PerkBlackboard = perkBlackboard;

    /// <summary>Whether the perk would change anything in the battle as it stands. Only then may it be offered.</summary>
    public virtual bool IsOfUse() => true;

    public void Apply(PerkData perk)
    {
        PerkData = perk;
        OnApplied();
    }

    public virtual void Dispose() { }

    protected abstract void OnApplied();

    /// <summary>As many as the perk says, in any order.</summary>
    protected IEnumerable<T> PickTargets<T>(IEnumerable<T> targets)
    {
        var all = targets.ToArray();
        PerkBlackboard.Random.Shuffle(all);
        return all.Take(Math.Max(1, PerkData.EffectParams.targetCount));
    }
}
