namespace Sproutmere;

/// <summary>A box with another enemy in it, who jumps out where it hits.</summary>
public sealed class MysteryBox : SpecialShot
{
    protected override void OnStruck(HealthTarget struck)
    {
        Call(struck.Transform.Point);
        Shake();
    }
}
