namespace Sproutmere.LuckyDefense;

/// <summary>Counts the damage of each hero and rank, for the end of the level.</summary>
public sealed class HeroManager
{
    private readonly Dictionary<(SoldierType Type, int Rank), float> _damage = [];

    internal void CountDamage(Hero hero, float damage)
    {
        var kind = (hero.SoldierType, hero.Rank);
        _damage[kind] = _damage.GetValueOrDefault(kind) + damage;
    }

    /// <summary>Those with the most damage, the best first.</summary>
    public IReadOnlyList<SoldierType> GetTopPerformers(int maxCount) =>
    [
        .. _damage.OrderByDescending(pair => pair.Value).ThenBy(pair => pair.Key.Type).ThenBy(pair => pair.Key.Rank)
            .Select(pair => pair.Key.Type).Distinct().Take(maxCount),
    ];
}
