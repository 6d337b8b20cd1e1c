namespace Sproutmere;

/// <summary>Calls other enemies around it, and bursts when it dies.</summary>
public sealed class Brood : LastBurst
{
    protected override void Hit(int hit)
    {
        for (var i = 0; i < Settings.Count; i++)
        {
            var place = Transform.Point + Loop.Random.OnCircle() * Settings.SpreadRadius;
            Field.Play("hatch", place);
            Call(place);
        }
    }
}
