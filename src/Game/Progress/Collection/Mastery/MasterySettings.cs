using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>What heroes learn on the way up: one ladder for all of them.</summary>
public sealed record MasterySettings
{
    public IReadOnlyList<MasteryTier> Tiers { get; init; } = [];

    /// <summary>For heroes who know their skill from the start, in place of the tier that teaches it.</summary>
    public MasteryTier SkilledFromStart { get; init; }

    public static MasterySettings Read() => Settings.Read<MasterySettings>("mastery");
}

/// <summary>A step of the ladder, reached with a level of the hero. Only what belongs to its type counts.</summary>
public sealed record MasteryTier
{
    [AtLeast(1)] public int requiredLevel { get; init; } = 1;
    public MasteryRewardType type { get; init; }

    // Of a stat bonus
    public IReadOnlyList<StatType> statTypes { get; init; } = [];
    public float percent { get; init; }

    /// <summary>Perks of this rarity may then be offered for the hero.</summary>
    public PerkRarity unlockedPerkRarity { get; init; }

    /// <summary>How lists tell of it.</summary>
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
