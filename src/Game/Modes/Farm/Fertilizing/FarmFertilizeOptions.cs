namespace Sproutmere.Farm;

/// <summary>Which amounts of fertilizer a player can choose, who has a certain balance.</summary>
public static class FarmFertilizeOptions
{
    public static bool Contains(this IReadOnlyList<FarmFertilizeTier> tiers, int amount) => tiers.Any(tier => tier.Amount == amount);

    /// <summary>0 if there are no tiers.</summary>
    public static int Smallest(this IReadOnlyList<FarmFertilizeTier> tiers) => tiers.Select(tier => tier.Amount).DefaultIfEmpty().Min();

    /// <summary>How many amounts are smaller.</summary>
    public static int RankOf(this IReadOnlyList<FarmFertilizeTier> tiers, int amount) => tiers.Count(tier => tier.Amount < amount);

    public static bool IsAvailable(FarmFertilizeTier tier, int balance) => balance >= Math.Max(tier.Amount, tier.RequiredFertilizer);

    /// <summary>The smallest one even if the player can't afford it.</summary>
    public static int LargestAvailable(this IReadOnlyList<FarmFertilizeTier> tiers, int balance) =>
        tiers.Where(tier => IsAvailable(tier, balance)).Select(tier => tier.Amount).DefaultIfEmpty(tiers.Smallest()).Max();

    /// <summary>After the largest comes the smallest again.</summary>
    public static int Next(this IReadOnlyList<FarmFertilizeTier> tiers, int current, int balance)
    {
        var largest = tiers.LargestAvailable(balance);
        return tiers.Select(tier => tier.Amount).Where(amount => amount > current && amount <= largest)
            .DefaultIfEmpty(tiers.Smallest()).Min();
    }
}
