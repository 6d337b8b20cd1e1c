namespace Sproutmere;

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
