namespace Sproutmere;

/// <summary>A series of punches at its target. The last one hits everyone around.</summary>
public sealed class Punches : Special
{
    protected override void Hit(int hit)
    {
        if (hit == Hits - 1)
            PunchAll();
        else if (Target is { } target && Soldier.DistanceTo(target) <= Soldier.FarthestReach)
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
