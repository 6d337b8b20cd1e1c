namespace Sproutmere;

/// <summary>Heals the weakest fighter on its side, anywhere on the field.</summary>
public sealed class Heal : Special
{
    private const float Everywhere = 100;

    /// <summary>The effect on the healed fighter.</summary>
    public string Look { get; init; } = "healing";

    protected override bool Begin()
    {
        GatherLight();
        return true;
    }

    protected override void Hit(int hit)
    {
        var friends = Gather(Transform.Point, Everywhere, Soldier.HealthTarget.Layer, onlySoldiers: true);
        if (friends.MinBy(friend => friend.HealthRatio) is not { } weakest)
            return;

        Field.Play(Look, weakest.Transform.Point);
        PlaySound(AudioType.Heal);
        BattleCalculator.CalculateHeal(StatType.HealingDone, weakest, Soldier, weakest.OwnerBattler, 1);
    }
}

/// <summary>Heals a group of heroes. Diamond heroes also stun the enemies there.</summary>
public sealed class GroupHeal : Special
{
    protected override IReadOnlyList<Effect> CreateEffects() => [new StunEffect(Soldier, Settings.StunSeconds)];

    protected override bool Begin()
    {
        GatherLight();
        return true;
    }

    protected override void Hit(int hit)
    {
        var layer = Soldier.HealthTarget.Layer;
        var friends = Gather(Transform.Point, Soldier.Stats.GetCurrentValue(StatType.Range), layer, onlySoldiers: true);
        if (friends.Count == 0)
        {
            Attack();
            return;
        }

        var place = Loop.Random.Pick(friends).Transform.Point;
        Burst("hug", place, Radius);
        PlaySound(AudioType.Heal);
        foreach (var friend in Gather(place, Radius, layer, onlySoldiers: true))
        {
            Field.Play("healing", friend.Transform.Point);
            BattleCalculator.CalculateHeal(StatType.HealingDone, friend, Soldier, friend.OwnerBattler, 1);
        }

        if (IsDiamond)
            Effects[0].ApplyAll(Gather(place, Radius));
    }
}
