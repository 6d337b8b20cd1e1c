namespace Sproutmere;

/// <summary>Hits everyone in an area at once, for example with a stomp, a storm or lightning.</summary>
public class Slam : Special
{
    /// <summary>Its effect from content/effects, made for a radius of one world unit.</summary>
    public string Look { get; init; } = "slam";

    /// <summary>Whether the area is around its target, instead of in front of it.</summary>
    public bool HitsTarget { get; init; }

    /// <summary>Whether it hits each fighter separately, with its own chances. Plants and farms are then left out.</summary>
    public bool HitsSingly { get; init; }

    /// <summary>Whether it also heals the fighter.</summary>
    public bool Heals { get; init; }

    // Lightning needs somebody to strike. Others who aim at their target hit the ground ahead without one.
    protected override bool CanHit => !HitsTarget || Hits > 1 || Target != null;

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
