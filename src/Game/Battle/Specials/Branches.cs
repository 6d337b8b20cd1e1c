namespace Sproutmere;

/// <summary>Lets branches grow out of the ground in front of it, several of which can hit the same target.</summary>
public sealed class Branches : Special
{
    /// <summary>The effect on the ground, made for a radius of one world unit.</summary>
    public string Look { get; init; } = "slam";

    /// <summary>The effect of what grows out of the ground.</summary>
    public string Growth { get; init; } = "branch";

    protected override void Hit(int hit)
    {
        Burst(Look, Ahead, Radius);
        for (var i = 0; i < Settings.Count; i++)
        {
            var place = Ahead + Loop.Random.InCircle() * (Radius / 2);
            Field.Play(Growth, place);
            Strike(place, Settings.SplashRadius);
        }

        Shake();
    }
}
