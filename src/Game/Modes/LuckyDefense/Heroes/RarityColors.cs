namespace Sproutmere.LuckyDefense;

/// <summary>The colour of trails and sparks.</summary>
internal static class RarityColors
{
    public static Color Of(Rarity rarity) => Color.Parse(rarity switch
    {
        Rarity.Uncommon => "#5CC24A",
        Rarity.Rare => "#2F98F0",
        Rarity.Epic => "#A14FE8",
        Rarity.Legendary => "#FFA81F",
        Rarity.Mythical => "#F0316B",
        _ => "#DCE6EE",
    });
}
