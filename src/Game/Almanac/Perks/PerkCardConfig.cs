namespace Sproutmere;

/// <summary>A perk as designers describe it: one card for each effect.</summary>
public record PerkCardConfig
{
    public PerkEffectType effectType { get; init; }

    /// <summary>The modes in which it may be offered.</summary>
    public GameMode gameMode { get; init; } = GameMode.Default | GameMode.PvP | GameMode.Endless | GameMode.SprinklerScramble;

    public LocalizationKey descriptionKey { get; init; }

    /// <summary>A picture of icons/perk. A card for a hero or sprinkler shows it small, beside them.</summary>
    public string icon { get; init; }

    /// <summary>The rarities in which it may be offered.</summary>
    public IReadOnlyList<PerkRarityData> rarityData { get; init; } = [];

    public Picture Icon => Art.Get($"icons/perk/{icon}");

    /// <summary>Null for a rarity in which it isn't offered.</summary>
    public PerkRarityData GetEffectParams(PerkRarity rarity) => rarityData.FirstOrDefault(data => data.rarity == rarity);
}

/// <summary>A card for all heroes of one kind.</summary>
public sealed record CharacterPerkCardConfig : PerkCardConfig
{
    /// <summary>The stats it improves. A hero needs at least one of them.</summary>
    public IReadOnlyList<StatType> effectedStats { get; init; } = [];
}

/// <summary>A card that brings a hero into the deck of an endless battle.</summary>
public sealed record HeroOfferPerkCardConfig : PerkCardConfig;

/// <summary>A card that brings a sprinkler into the deck of an endless battle.</summary>
public sealed record SprinklerOfferPerkCardConfig : PerkCardConfig;

public sealed record PerkRarityData
{
    public PerkRarity rarity { get; init; }

    /// <summary>Its weight in the draw.</summary>
    [AtLeast(1)] public int weight { get; init; } = 1;

    /// <summary>An amount, whole percent or levels, as the effect has it.</summary>
    public float effectValue { get; init; }

    /// <summary>The number of plants or blockers it affects; 0 where there is nothing to choose.</summary>
    public int targetCount { get; init; }

    public bool hasMultipleTarget => targetCount > 0;
}
