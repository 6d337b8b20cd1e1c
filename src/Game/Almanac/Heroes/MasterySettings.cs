using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>What heroes learn as their level rises. All heroes share the same tiers.</summary>
public sealed record MasterySettings
{
    public IReadOnlyList<MasteryTier> Tiers { get; init; } = [];

    /// <summary>For heroes who know their skill from the start, in place of the tier that teaches it.</summary>
    public MasteryTier SkilledFromStart { get; init; }

    public static MasterySettings Read() => Settings.Read<MasterySettings>("mastery");
}

/// <summary>A tier, reached with a level of the hero. Only the properties for its type matter.</summary>
public sealed record MasteryTier
{
    [AtLeast(1)] public int requiredLevel { get; init; } = 1;
    public MasteryRewardType type { get; init; }

    // Of a stat bonus
    public IReadOnlyList<StatType> statTypes { get; init; } = [];
    public float percent { get; init; }

    /// <summary>Perks of this rarity may then be offered for the hero.</summary>
    public PerkRarity unlockedPerkRarity { get; init; }

    /// <summary>Its text in lists.</summary>
    public LocalizationKey DescriptionKey => type switch
    {
        MasteryRewardType.UnlockNewSkill => mastery_new_skill,
        MasteryRewardType.UnlockPerkRarity => mastery_new_perks,
        _ => mastery_stat_bonus,
    };
}

public enum MasteryRewardType
{
    StatBonus = 0,
    UnlockNewSkill = 1,
    UnlockPerkRarity = 2,
}
