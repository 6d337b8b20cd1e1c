namespace Sproutmere;

/// <summary>All perks, and the rules by which they are offered.</summary>
public sealed record PerkRepository
{
    public IReadOnlyList<PerkCardConfig> Cards { get; init; } = [];

    /// <summary>Perks for all heroes of one kind.</summary>
    public IReadOnlyList<CharacterPerkCardConfig> HeroCards { get; init; } = [];

    // Only in the endless mode
    public HeroOfferPerkCardConfig HeroOffer { get; init; } = new();
    public SprinklerOfferPerkCardConfig SprinklerOffer { get; init; } = new();

    /// <summary>A reroll brings at least one perk of this rarity, if there is any.</summary>
    public PerkRarity GuaranteedRerollRarity { get; init; }

    /// <summary>The interval of run levels at which the player may take all perks; 0 for never.</summary>
    public int ClaimAllPerkSelectionInterval { get; init; } = 4;

    /// <summary>The player level from which perks can be rerolled.</summary>
    public int RerollEnabledLevel { get; init; } = 5;

    public Currency RerollCost { get; init; }

    public IReadOnlyList<PerkCardConfig> AllPerks => field ??= [.. Cards, .. HeroCards, HeroOffer, SprinklerOffer];

    public static PerkRepository Read() => Settings.Read<PerkRepository>("perks");

    /// <summary>The card of an effect, or null.</summary>
    public PerkCardConfig GetPerkByType(PerkEffectType type) => AllPerks.FirstOrDefault(card => card.effectType == type);

    /// <summary>The rarity of a perk that brings a card of the collection.</summary>
    public static PerkRarity ConvertRarity(Rarity rarity) => rarity switch
    {
        Rarity.Rare => PerkRarity.Rare,
        Rarity.Epic => PerkRarity.Epic,
        Rarity.Legendary => PerkRarity.Legendary,
        Rarity.Mythical => PerkRarity.Mythical,
        _ => PerkRarity.Common,
    };
}
