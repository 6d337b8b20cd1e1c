namespace Sproutmere;

/// <summary>Makes the player's side permanently stronger: mastery, artifacts, runes. Every service of this type counts.</summary>
public interface IStatBonus
{
    /// <summary>Whole percent. It adds to a stat that is a percentage itself, and multiplies any other.</summary>
    float GetStatBonus(BonusTarget target, StatType stat);
}

public enum BonusTargetKind
{
    Hero,
    Base,
    Sprinkler,
}

/// <summary>Who gets the bonus. Only heroes have more than a kind.</summary>
public readonly record struct BonusTarget(
    BonusTargetKind kind, SoldierType hero = SoldierType.Undefined, SoldierClass heroClass = SoldierClass.Undefined,
    AttackType attackType = AttackType.Undefined);

public static class StatBonusExtensions
{
    public static void AddBonuses(
        this StatsController stats, IEnumerable<IStatBonus> bonuses, BonusTarget target, IEnumerable<StatType> types)
    {
        foreach (var type in types)
        {
            var percent = bonuses.Sum(bonus => bonus.GetStatBonus(target, type));
            if (type.IsPercentage())
                stats.AddPermanentAddition(type, percent);
            else
                stats.AddPermanentFactor(type, percent / 100);
        }
    }
}
