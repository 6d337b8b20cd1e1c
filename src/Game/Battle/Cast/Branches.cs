namespace Sproutmere;

/// <summary>Lets branches break out of the ground before it. Who stands between two is hit by both.</summary>
public sealed class Branches : Special
{
    /// <summary>How the ground breaks, painted for a radius of one world unit.</summary>
    public string Look { get; init; } = "slam";

    protected override void Hit(int hit)
    {
        Burst(Look, Ahead, Radius);
        for (var i = 0; i < Settings.Count; i++)
        {
            var place = Ahead + Loop.Random.InCircle() * (Radius / 2);
            Field.Play("branch", place);
            Strike(place, Settings.SplashRadius);
        }

        Shake();
    }
}
