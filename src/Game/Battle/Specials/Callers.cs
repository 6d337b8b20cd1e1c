namespace Sproutmere;

/// <summary>Bites everyone in front of it, and heals itself. When it dies, another enemy climbs out of its cart.</summary>
public sealed class Bite : Slam
{
    internal override void OnKilled() => Call(Transform.Point);

    protected override void Hit(int hit)
    {
        base.Hit(hit);
        if (Gather(Ahead, Radius).Count > 0)
            HealSelf();
    }
}

/// <summary>Calls other enemies around it, and bursts when it dies.</summary>
public sealed class Brood : LastBurst
{
    protected override void Hit(int hit)
    {
        Field.Play("spawn", Transform.Point);
        for (var i = 0; i < Settings.Count; i++)
            Call(Transform.Point + Loop.Random.OnCircle() * Settings.SpreadRadius);
    }
}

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
            new StunEffect(Soldier, Settings.StunSeconds).ApplyAll(Gather(place, radius));
        Shake(isSpecial: false);
    }

    private enum Kind { Tomato, Ketchup, Soda }
}

/// <summary>Throws cans at targets in front of it, which explode after a while. They don't damage plants.</summary>
public sealed class CanBombs : Special
{
    private const int Cans = 2;

    protected override void Hit(int hit)
    {
        for (var i = 0; i < Cans; i++)
        {
            var targets = Gather(Ahead, Settings.Range);
            if (targets.Count == 0)
            {
                Soldier.TriggerAttack();
                return;
            }

            if (ProjectilePool.Pop(Soldier, Soldier.GetProjectileTemplate + "-special") is not { } can)
                return;

            var place = Loop.Random.Pick(targets).Transform.Point;
            can.Transform.Point = Soldier.Muzzle;
            can.Transform.Up = place - Soldier.Muzzle;
            can.SetAttackGround(place, 0, Light);
            can.Fire(Soldier.TargetLayer, Settings.ShotSpeed);
        }
    }

    // Cans explode even if the fighter dies meanwhile.
    private void Light(Vector2 place)
    {
        var can = Field.Play("can-bomb", place);
        Field.After(Settings.Delay, () =>
        {
            can.Clear();
            Explode(place);
        }).Unscaled();
    }

    private void Explode(Vector2 place)
    {
        Burst("explosion", place, Radius);
        PlaySound(AudioType.DynamiteExplosion);
        var struck = Gather(place, Radius).Where(target => !target.IsPlant).ToList();
        Effects[0].ApplyAll(struck);
    }
}
