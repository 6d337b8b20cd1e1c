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
