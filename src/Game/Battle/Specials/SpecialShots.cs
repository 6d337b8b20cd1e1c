namespace Sproutmere;

/// <summary>Popcorn. Those of diamond heroes pop a second time.</summary>
public sealed class PopcornShot : SpecialShot
{
    private const float SecondsToSecondPop = 1.5f;

    protected override void OnStruck(HealthTarget struck)
    {
        base.OnStruck(struck);
        if (!IsDiamond)
            return;

        // Works even if the hero dies meanwhile.
        var place = struck.Transform.Point;
        Field.After(SecondsToSecondPop, () => Pop(place)).Unscaled();
    }

    private void Pop(Vector2 place)
    {
        Burst("explosion-small", place, Settings.SplashRadius);
        PlaySound(AudioType.DynamiteExplosion);
        Strike(place, Settings.SplashRadius);
    }
}

/// <summary>A spear that passes through everyone. Diamond heroes throw a second one right after it.</summary>
public sealed class SpearShot : SpecialShot
{
    private const float SecondsApart = 0.15f;

    protected override void Hit(int hit)
    {
        Fire();
        if (IsDiamond)
            this.After(SecondsApart, () => Fire());
    }
}

/// <summary>A cloud of spores. Diamond heroes shoot three at once.</summary>
public sealed class SporeShot : SpecialShot
{
    private const float FanAngle = 15; // degrees

    protected override void Hit(int hit)
    {
        Fire();
        if (!IsDiamond)
            return;

        Fire(-FanAngle);
        Fire(FanAngle);
    }
}

/// <summary>Leaves a patch on the ground that slows everyone in it.</summary>
public sealed class StickyShot : SpecialShot
{
    protected override void OnStruck(HealthTarget struck)
    {
        var seconds = Settings.SlowSeconds + (IsDiamond ? Settings.DiamondSlowSeconds : 0);
        var slow = new SlowEffect(Soldier, seconds, 0);
        var patch = GroundEffectApplier.Template("slow-field");
        patch.Transform.LocalPoint = struck.Transform.Point;
        Field.Object.Add(patch.Object);
        patch.Activate([slow], seconds, Radius, Soldier.TargetLayer);
    }
}

/// <summary>A fan of shots that pass through everyone.</summary>
public sealed class FanShot : SpecialShot
{
    protected override void Hit(int hit)
    {
        for (var i = 0; i < Settings.Count; i++)
            Fire(Settings.ConeAngle * (i / MathF.Max(1, Settings.Count - 1f) - 0.5f));
    }

    protected override bool Begin()
    {
        if (!base.Begin())
            return false;

        Field.Play("cone", Transform.Point).Transform.Up = Target.Transform.Point - Transform.Point;
        return true;
    }
}

/// <summary>A box with another enemy in it, who jumps out where it hits.</summary>
public sealed class MysteryBox : SpecialShot
{
    protected override void OnStruck(HealthTarget struck)
    {
        Call(struck.Transform.Point);
        Shake();
    }
}
