namespace Sproutmere;

/// <summary>Heals a group of heroes. Diamond heroes also stun the enemies there.</summary>
public sealed class GroupHeal : Special
{
    protected override IReadOnlyList<Effect> CreateEffects() => [new StunEffect(Soldier, StunSeconds)];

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
