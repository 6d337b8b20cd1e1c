namespace Sproutmere;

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
