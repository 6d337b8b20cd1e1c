namespace Sproutmere;

/// <summary>Throws groceries at random: ketchup burns, soda stuns, and a rotten tomato turns into an enemy.</summary>
public sealed class Groceries : Special
{
    protected override void Attack()
    {
        if (Target == null)
            return;

        var kind = Loop.Random.Pick(Enum.GetValues<Kind>());
        if (Soldier.Shoot($"{Soldier.GetProjectileTemplate}-{kind}".ToLowerInvariant()) is not { } shot)
            return;

        shot.AddEffects(Soldier.Effects);
        shot.SetAreaOfEffect(Soldier.Stats.GetCurrentValue(StatType.AreaOfEffect));
        shot.OnHit += struck => Burst(kind, struck);
        shot.Fire(Soldier.TargetLayer, Soldier.Settings.projectileSpeed);
    }

    protected override void Hit(int hit) { }

    private void Burst(Kind kind, HealthTarget struck)
    {
        var place = struck.Transform.Point;
        var radius = Soldier.Stats.GetCurrentValue(StatType.AreaOfEffect);
        if (kind == Kind.Tomato)
            Call(place);
        else if (kind == Kind.Ketchup)
            Inflict(Gather(place, radius));
        else
            new StunEffect(Soldier, StunSeconds).ApplyAll(Gather(place, radius));
        Shake(isSpecial: false);
    }

    private enum Kind { Tomato, Ketchup, Soda }
}
