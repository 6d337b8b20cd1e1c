namespace Sproutmere;

/// <summary>A shot that does more than an ordinary one: it hits all around, flies through a line or over all heads.</summary>
public class SpecialShot : Special
{
    private Vector2 _place;

    /// <summary>It hits only whom it touches, not all around.</summary>
    public bool IsSingle { get; init; }

    /// <summary>It comes down where the target stood when the motion began, or, if it follows, where it stands now.</summary>
    public GroundAim Ground { get; init; }

    /// <summary>It flies through everyone, plants and farms included.</summary>
    public bool IsPiercing { get; init; }

    /// <summary>With diamond heroes it flies on after a hit.</summary>
    public bool IsDiamondPiercing { get; init; }

    /// <summary>It hurts by nothing but the conditions that it leaves.</summary>
    public bool IsHarmless { get; init; }

    /// <summary>What flies about when it breaks hurts as much as the shot itself.</summary>
    public bool HitsTwice { get; init; }

    protected override bool CanHit => Target != null;

    protected override bool Begin()
    {
        if (Target == null)
            return false;

        _place = Target.Transform.Point;
        return true;
    }

    protected override void Hit(int hit) => Fire();

    /// <param name="turn">Degrees past the target.</param>
    protected void Fire(float turn = 0)
    {
        if (Target == null || Shoot() is not { } shot)
            return;

        shot.Transform.Rotation += turn;
        if (!IsHarmless)
            shot.AddEffects(Effects);
        if (IsPiercing)
        {
            shot.SetPiercing();
            shot.SetIgnoreBase();
        }
        else if (IsDiamondPiercing && IsDiamond)
            shot.SetPiercing();

        if (Ground != GroundAim.None)
            shot.SetAttackGround(Ground == GroundAim.Begun ? _place : Target.Transform.Point, Radius, Land);
        else
        {
            if (!IsSingle)
                shot.SetAreaOfEffect(Radius);
            if (Soldier.Settings.guided && turn == 0)
                shot.SetGuided(Target, Vector2.Zero);
            shot.OnHit += OnStruck;
        }

        shot.Fire(Soldier.TargetLayer, Settings.ShotSpeed > 0 ? Settings.ShotSpeed : Soldier.Settings.projectileSpeed);
    }

    /// <summary>It struck somebody.</summary>
    protected virtual void OnStruck(HealthTarget struck)
    {
        if (IsSingle)
            Inflict(struck);
        else
            Land(struck.Transform.Point);
    }

    private void Land(Vector2 place)
    {
        if (HitsTwice)
            Strike(place, Radius);
        else
            Inflict(Gather(place, Radius, onlySoldiers: true));
        Shake();
    }
}

public enum GroundAim
{
    None,
    Begun,
    Now,
}
