namespace Sproutmere;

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
