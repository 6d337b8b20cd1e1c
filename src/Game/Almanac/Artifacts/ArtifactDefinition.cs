namespace TobHelper;

/// <summary>A treasure of the farm that makes the player's side stronger for good: a row of "data/artifacts.csv".</summary>
public sealed record ArtifactDefinition
{
    /// <summary>Also the name of its picture. It is stored in saved games.</summary>
    [RowKey, PictureName("icons/artifact/{0}")] public string id { get; init; } = "";

    public Rarity rarity { get; init; }

    /// <summary>What becomes better, and who has it.</summary>
    public StatType targetStat { get; init; }
    public ArtifactEffectTarget targetType { get; init; }

    /// <summary>Only heroes of this class and with this way of attacking. Undefined stands for any.</summary>
    public SoldierClass targetClass { get; init; }
    public AttackType targetAttackType { get; init; } = AttackType.Undefined;

    /// <summary>Percent at level 1, and what each further level adds. Less than 0 where less is better.</summary>
    public float baseValue { get; init; }
    public float perLevelValue { get; init; }

    /// <summary>Its highest level. 0 for that of its rarity.</summary>
    [Between(0, 100)] public int maxUpgradeCount { get; init; }

    /// <summary>How often it is found, compared with others of its rarity.</summary>
    [AtLeast(1)] public int pullWeight { get; init; } = 1;

    public Picture icon => Art.Get($"icons/artifact/{id}");
    public LocalizationKey titleKey => TextKey("title");
    public LocalizationKey descriptionKey => TextKey("description");
    public LocalizationKey funnyCommentKey => TextKey("comment");

    /// <summary>Whether anybody whom it reaches has the stat.</summary>
    internal bool IsOfUse => targetStat switch
    {
        StatType.MoveSpeed => targetType == ArtifactEffectTarget.Heroes,
        StatType.CritChance => targetType is ArtifactEffectTarget.Global or ArtifactEffectTarget.Heroes,
        StatType.AttackSpeed => targetType != ArtifactEffectTarget.Base,
        StatType.WaterAmount => targetType is ArtifactEffectTarget.Global or ArtifactEffectTarget.Sprinklers,
        _ => true,
    };

    public float GetValue(int level) => baseValue + perLevelValue * (level - 1);

    /// <summary>Whether this bonus reaches such a fighter.</summary>
    public bool Reaches(BonusTarget target) => targetType switch
    {
        ArtifactEffectTarget.Heroes => target.kind == BonusTargetKind.Hero
            && (targetClass == SoldierClass.Undefined || targetClass == target.heroClass)
            && (targetAttackType == AttackType.Undefined || targetAttackType == target.attackType),
        ArtifactEffectTarget.Base => target.kind == BonusTargetKind.Base,
        ArtifactEffectTarget.Sprinklers => target.kind == BonusTargetKind.Sprinkler,
        _ => true,
    };

    private LocalizationKey TextKey(string part) => LocalizationService.KeyOf($"artifact_{id.Replace('-', '_')}_{part}");
}

public enum ArtifactEffectTarget
{
    Global = 0, // heroes, bases and sprinklers
    Heroes = 1,
    Base = 2,
    Sprinklers = 3,
}
