namespace Sproutmere;

/// <summary>A special shot. It hits an area, unless it is told otherwise.</summary>
public class SpecialShot : Special
{
    private Vector2 _place;

    /// <summary>Whether it only hits the target that it touches.</summary>
    public bool IsSingle { get; init; }

    /// <summary>Whether it flies to a place on the ground, and to which one.</summary>
    public GroundAim Ground { get; init; }

    /// <summary>Whether it passes through everyone.</summary>
    public bool IsPiercing { get; init; }

    /// <summary>Whether it passes plants and farms without a hit.</summary>
    public bool IgnoresFarms { get; init; }

    /// <summary>Whether it ends at the range of the fighter.</summary>
    public bool HasRange { get; init; }

    /// <summary>Whether those of diamond heroes pass through their targets.</summary>
    public bool IsDiamondPiercing { get; init; }

    /// <summary>Whether it deals no damage itself, only through status effects.</summary>
    public bool IsHarmless { get; init; }

    /// <summary>Whether it hits the area a second time when it breaks.</summary>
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

    /// <param name="turn">Degrees by which it misses the target.</param>
    protected void Fire(float turn = 0)
    {
        if (Target == null || Shoot() is not { } shot)
            return;

        shot.Transform.Rotation += turn;
        if (!IsHarmless)
            shot.AddEffects(Effects);
        if (IsPiercing || IsDiamondPiercing && IsDiamond)
            shot.SetPiercing();
        if (IgnoresFarms)
            shot.SetIgnoreBase();
        if (HasRange)
            shot.SetRange(MathF.Max(Soldier.Stats.GetCurrentValue(StatType.Range), Vector2.Distance(shot.Transform.Point, Target.Centre)));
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

    /// <summary>Called when it hits a target.</summary>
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
