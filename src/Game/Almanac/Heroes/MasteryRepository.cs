using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>What heroes learn as their level rises: tiers that all share, and a ladder for each hero with those that differ.</summary>
public sealed record MasteryRepository
{
    public IReadOnlyList<MasteryTier> Tiers { get; init; } = [];

    /// <summary>For heroes who know their skill from the start, in place of the tier that teaches it.</summary>
    public MasteryTier SkilledFromStart { get; init; }

    public IReadOnlyList<MasteryData> Ladders { get; init; } = [];

    public static MasteryRepository Read() => Settings.Read<MasteryRepository>("mastery");

    /// <summary>The whole ladder of a hero, the lowest tier first.</summary>
    public IReadOnlyList<MasteryTier> GetTiers(SoldierInfo hero)
    {
        if (hero.skillLevel == 0)
            return []; // enemies

        var own = Ladders.FirstOrDefault(ladder => ladder.soldierType == hero.type)?.tiers ?? [];
        var shared = Tiers.Where(tier => own.All(other => other.requiredLevel != tier.requiredLevel)).Select(tier =>
            tier.type != MasteryRewardType.UnlockNewSkill ? tier
            : hero.skillLevel == 1 ? SkilledFromStart
            : tier with { requiredLevel = hero.skillLevel });
        return [.. shared.Concat(own).OrderBy(tier => tier.requiredLevel)];
    }
}

/// <summary>What a hero learns in its own way.</summary>
public sealed record MasteryData
{
    public SoldierType soldierType { get; init; }

    /// <summary>Each stands in the place of the shared one of its level.</summary>
    public IReadOnlyList<MasteryTier> tiers { get; init; } = [];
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
