namespace Sproutmere;

/// <summary>Hits everyone in an area at once: a thump on the ground, a storm, a stroke of lightning.</summary>
public class Slam : Special
{
    /// <summary>What is seen of it, painted for a radius of one world unit.</summary>
    public string Look { get; init; } = "slam";

    /// <summary>It strikes around its target, not around itself or the place ahead that the table names.</summary>
    public bool HitsTarget { get; init; }

    /// <summary>Strikes fighters one by one: each has its own luck, and plants and farms none to need.</summary>
    public bool HitsSingly { get; init; }

    /// <summary>Gives some health back to who slams.</summary>
    public bool Heals { get; init; }

    protected override bool Begin()
    {
        if (Heals)
            HealSelf();
        return true;
    }

    protected override void Hit(int hit)
    {
        var center = HitsTarget && Target is { } target ? target.Transform.Point : Ahead;
        Burst(Look, center, Radius);
        if (HitsSingly)
        {
            foreach (var struck in Gather(center, Radius, onlySoldiers: true))
                Strike(struck);
        }
        else
            Strike(center, Radius);
        Shake();
    }

    protected void HealSelf() =>
        BattleCalculator.CalculateHeal(StatType.Health, Soldier.HealthTarget, Soldier, Soldier, Settings.HealFactor);
}
