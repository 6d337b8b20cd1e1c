namespace Sproutmere;

/// <summary>A series of punches at its target. The last one hits everyone around.</summary>
public sealed class Punches : Special
{
    protected override void Hit(int hit)
    {
        if (hit == Hits - 1)
            PunchAll();
        else if (Target is { } target && Soldier.DistanceTo(target) <= Soldier.Stats.GetCurrentValue(StatType.Range))
        {
            Field.Play("punch", target.Centre + Loop.Random.InCircle() * 0.3f);
            Effects[0].Apply(target);
        }
    }

    protected override IReadOnlyList<Effect> CreateEffects() => [new DamageEffect(Soldier, StatType.SpecialAttack)];

    private void PunchAll()
    {
        Burst("punch-big", Target?.Centre ?? Ahead, Radius);
        PlaySound(AudioType.Slam);
        var (struck, effects) = (Gather(Transform.Point, Radius), CreateEffects(Settings.DamageFactor));
        for (var i = 0; i < (IsDiamond ? effects.Count : effects.Count - 1); i++) // the last effect is a stun, for diamond heroes only
            effects[i].ApplyAll(struck);
    }
}

/// <summary>Spins its blades for a while, and hits everyone around.</summary>
public sealed class Blades : Special
{
    private const float Seconds = 1.5f;

    private Particles _blades;
    private Particles _burningBlades;

    internal override void OnStunned() => Reset();

    internal override void OnKilled() => Reset();

    internal override void Reset()
    {
        base.Reset();
        _blades?.Clear();
        _burningBlades?.Clear();
    }

    protected override void Hit(int hit)
    {
        var blades = IsDiamond
            ? _burningBlades ??= Soldier.Figure.AddParticles("blades-fire")
            : _blades ??= Soldier.Figure.AddParticles("blades");
        blades.Play();
        var sequence = this.Sequence();
        for (var second = 0f; second < Seconds - 1e-4f; second += Settings.HitInterval)
            sequence.Append(Cut).Wait(Settings.HitInterval);
        sequence.Append(blades.Stop);
    }

    private void Cut()
    {
        PlaySound(AudioType.MeleeHit);
        Strike(Gather(Transform.Point, Radius, onlySoldiers: true));
    }
}
