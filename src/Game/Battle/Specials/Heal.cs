namespace Sproutmere;

/// <summary>Heals the weakest fighter on its side, anywhere on the field.</summary>
public sealed class Heal : Special
{
    private const float Everywhere = 100;

    /// <summary>The effect on the healed fighter.</summary>
    public string Look { get; init; } = "healing";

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
