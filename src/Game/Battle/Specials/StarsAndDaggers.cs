namespace Sproutmere;

/// <summary>Alternates between a star that bounces and daggers for several targets.</summary>
public sealed class StarsAndDaggers : BouncingShot
{
    private const float SecondsToFly = 0.35f;
    private const float SecondsToReturn = 0.2f;

    private bool _isDaggersTurn;

    internal override void Reset()
    {
        base.Reset();
        _isDaggersTurn = false;
    }

    protected override void Hit(int hit)
    {
        if (_isDaggersTurn)
            ThrowDaggers();
        else
            Throw();
        _isDaggersTurn = !_isDaggersTurn;
    }

    private void ThrowDaggers()
    {
        var foes = Gather(Transform.Point, Soldier.FarthestReach);
        for (var i = 0; i < foes.Count && i < Settings.DaggerCount; i++)
        {
            if (PopDagger() is not { } dagger)
                return;

            var way = foes[i].Centre - Soldier.Muzzle;
            dagger.Transform.Point = Soldier.Muzzle;
            dagger.AddEffects(Effects);
            dagger.SetGuided(foes[i], way);
            dagger.SetAssignedTarget(foes[i], ignoresOthers: true);
            dagger.OnGone += () => FlyBack(dagger.Transform.Point);
            dagger.Fire(Soldier.TargetLayer, way.Length() / SecondsToFly);
        }
    }

    // It harms nobody on this way.
    private void FlyBack(Vector2 place)
    {
        if (PopDagger() is not { } dagger)
            return;

        var way = Soldier.Muzzle - place;
        dagger.Transform.Point = place;
        dagger.Transform.Up = way;
        dagger.SetRange(way.Length());
        dagger.Fire(Layers.None, way.Length() / SecondsToReturn);
    }

    private Projectile PopDagger() => ProjectilePool.Pop(Soldier, Soldier.GetProjectileTemplate + "-dagger");
}
