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
        var radius = Radius;
        Burst(Look, center, radius);
        var struck = Gather(center, radius, onlySoldiers: HitsSingly);
        if (HitsSingly)
            StrikeSingly(struck);
        else
            Strike(struck);
        Shake();
    }

    protected void HealSelf() =>
        BattleCalculator.CalculateHeal(StatType.Health, Soldier.HealthTarget, Soldier, Soldier, Settings.HealFactor);

    private void StrikeSingly(IReadOnlyList<HealthTarget> struck)
    {
        Inflict(struck);
        for (var i = 0; i < struck.Count; i++)
        {
            foreach (var effect in Effects)
                effect.Apply(struck[i]);
        }
    }
}
