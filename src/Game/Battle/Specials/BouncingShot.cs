namespace Sproutmere;

/// <summary>A shot that bounces from one target to the next. Whoever gets in its way is hit instead.</summary>
public class BouncingShot : Special
{
    private const float BounceReach = 20; // world units

    protected override bool CanHit => Target != null;

    protected override void Hit(int hit) => Throw();

    protected void Throw()
    {
        if (Target is { } target)
            Launch(Soldier.Muzzle, null, target, 1);
    }

    private void Launch(Vector2 from, HealthTarget struck, HealthTarget target, int number)
    {
        if (ProjectilePool.Pop(Soldier, Soldier.GetProjectileTemplate + "-special") is not { } shot)
            return;

        shot.Transform.Point = from;
        shot.AddEffects(CreateEffects(number == 1 ? 1 : Settings.DamageFactor, shot.Transform));
        shot.SetGuided(target, target.Centre - from);
        shot.OnHit += next => Bounce(next, number);
        shot.Fire(Soldier.TargetLayer, Soldier.Settings.projectileSpeed, ignored: struck);
    }

    private void Bounce(HealthTarget struck, int number)
    {
        Inflict(struck);
        if (number >= Settings.Count)
            return;

        var place = struck.Transform.Point;
        if (Gather(place, BounceReach).Where(other => other != struck).MinBy(other => other.DistanceTo(place)) is { } next)
            Launch(struck.Centre, struck, next, number + 1);
    }
}
