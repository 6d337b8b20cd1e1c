using static Sproutmere.StatType;

namespace Sproutmere;

/// <summary>A hero as designers write it: a row of "data/heroes.csv" stands for all its levels and merge ranks.</summary>
internal sealed record HeroRow
{
    /// <summary>Merge levels with a plant of their own. Higher levels are derived from the last one.</summary>
    public const int MergeLevels = 10;

    [RowKey] public SoldierType Type { get; init; }
    public Rarity Rarity { get; init; }
    public SoldierClass Class { get; init; }
    public AttackType AttackType { get; init; }
    [AtLeast(1)] public int UnlockWorld { get; init; } = 1;
    [AtLeast(1)] public int UnlockLevel { get; init; } = 1;
    [AtLeast(0)] public int UnlockPrice { get; init; }
    public CurrencyType UnlockCurrency { get; init; } = CurrencyType.Gem;
    public bool IsPurchaseOnly { get; init; }

    /// <summary>The hero uses its skill from this level on.</summary>
    [AtLeast(1)] public int SkillLevel { get; init; } = 1;

    /// <summary>The numbers in the description of the skill.</summary>
    public IReadOnlyList<StatType> SkillStats { get; init; } = [];

    // The plant
    [AtLeast(1)] public float FillAmount { get; init; } = 20;
    [AtLeast(1)] public float PlantHealth { get; init; } = 70;
    [AtLeast(0)] public int EndlessCost { get; init; }

    // The neighbours that grow with a merge, from these merge levels on
    public IReadOnlyDictionary<MergeDirection, int> Spread2 { get; init; } = new Dictionary<MergeDirection, int>();
    public IReadOnlyDictionary<MergeDirection, int> Spread4 { get; init; } = new Dictionary<MergeDirection, int>();
    public IReadOnlyDictionary<MergeDirection, int> Spread7 { get; init; } = new Dictionary<MergeDirection, int>();

    // The fighter
    public bool AreaOfEffect { get; init; }
    public bool CanHitAir { get; init; } = true;
    public bool HitsBaseAndPlants { get; init; } = true;
    public string MeleeHitParticle { get; init; } = SoldierSettings.UsualHit;
    public bool StandsGround { get; init; }
    public string Projectile { get; init; }
    [AtLeast(0)] public float ProjectileSpeed { get; init; }
    public bool Guided { get; init; }

    /// <summary>At level 1, before any merge.</summary>
    public IReadOnlyDictionary<StatType, float> Stats { get; init; } = new Dictionary<StatType, float>();

    [AtLeast(1)] public float HealthPerLevel { get; init; } = 1.1f;
    [AtLeast(1)] public float AttackPerLevel { get; init; } = 1.1f;
    public SpecialSettings Special { get; init; } = new();

    public SoldierInfo ToInfo() => new()
    {
        type = Type,
        @class = Class,
        rarity = Rarity,
        isPurchaseOnly = IsPurchaseOnly,
        unlockWorld = UnlockWorld,
        unlockLevel = UnlockLevel,
        unlockCostData = CurrencyCardCostPair.Of(UnlockCurrency, UnlockPrice),
        skillLevel = SkillLevel,
        skillStats = SkillStats,
        title = TextKey("title"),
        description = TextKey("description"),
        skillNameKey = TextKey("skill_title"),
        skillDescriptionKey = TextKey("skill_description"),
        skillMiniDescriptionKey = TextKey("skill_mini_description"),
        buffDescriptionKey = TextKey("buff_description"),
    };

    /// <summary>The plants of the merge levels 0 to 9.</summary>
    public IReadOnlyList<PlaceableSettings> ToPlants(RosterSettings roster)
    {
        var plants = new PlaceableSettings[MergeLevels];
        for (var mergeLevel = MergeLevels - 1; mergeLevel >= 0; mergeLevel--)
            plants[mergeLevel] = ToPlant(roster, mergeLevel, plants.ElementAtOrDefault(mergeLevel + 1));
        return plants;
    }

    private LocalizationKey TextKey(string part) => LocalizationService.KeyOf($"{Type}_{part}");

    private PlaceableSettings ToPlant(RosterSettings roster, int mergeLevel, PlaceableSettings next)
    {
        var spread = mergeLevel switch { < 2 => null, < 4 => Spread2, < 7 => Spread4, _ => Spread7 };
        return new()
        {
            type = PlaceableType.Plant,
            path = Type.Figure(),
            soldierType = Type,
            soldierSettings = ToFighter(roster, mergeLevel),
            mergeLevel = mergeLevel,
            mergedPlaceable = next,
            fillAmount = FillAmount,
            health = PlantHealth,
            endlessCost = EndlessCost,
            clockwiseEffect = Reach(MergeDirection.cw),
            counterClockwiseEffect = Reach(MergeDirection.ccw),
            upEffect = Reach(MergeDirection.up),
            downEffect = Reach(MergeDirection.down),
            cwUpEffect = Reach(MergeDirection.cwUp),
            cwDownEffect = Reach(MergeDirection.cwDown),
            counterCwUpEffect = Reach(MergeDirection.ccwUp),
            counterCwDownEffect = Reach(MergeDirection.ccwDown),
        };

        int Reach(MergeDirection direction) => spread?.GetValueOrDefault(direction) ?? 0;
    }

    private SoldierSettings ToFighter(RosterSettings roster, int mergeLevel) => new()
    {
        type = Type,
        rank = mergeLevel + 1,
        path = Type.Figure(),
        attackType = AttackType,
        areaOfEffect = AreaOfEffect,
        canHitAir = CanHitAir,
        hitsBaseAndPlants = HitsBaseAndPlants,
        meleeHitParticle = MeleeHitParticle,
        standsGround = StandsGround,
        projectileTemplate = Projectile,
        projectileSpeed = ProjectileSpeed,
        guided = Guided,
        stats = StatGrowth.Grow(
            AllStats(roster), roster.MaxUpgradeLevel, (stat, level) => Growth(roster, stat, level, mergeLevel)),
        special = Special,
    };

    // Bonuses only affect stats that a hero has, so stats that start at 0 are listed too.
    private Dictionary<StatType, float> AllStats(RosterSettings roster)
    {
        var stats = new Dictionary<StatType, float>(Stats);
        foreach (var percentage in StatTypeExtensions.PercentageStatTypes)
            stats.TryAdd(percentage, 0);
        stats.TryAdd(CritDamageMultiplier, roster.CritDamageMultiplier);
        stats.TryAdd(Value_BurnDamage, stats.GetValueOrDefault(Attack) * roster.RuneBurnDamage);

        // If the hero has a chance of its own, it belongs to the skill: ordinary attacks don't stun or push.
        foreach (var (effect, value) in roster.RuneEffects)
        {
            var ownChance = effect switch
            {
                Value_StunTime => stats[Proc_Stun],
                Value_KnockbackPower => stats[Proc_Knockback],
                _ => 0,
            };
            stats.TryAdd(effect, ownChance > 0 ? 0 : value);
        }

        return stats;
    }

    private float Growth(RosterSettings roster, StatType stat, int level, int mergeLevel) => stat switch
    {
        Health or ShieldHealth => MathF.Pow(HealthPerLevel, level) * MathF.Pow(roster.PerMerge, mergeLevel),
        Attack or SpecialAttack or SpecialBurnDamage or HealingDone or Value_BurnDamage =>
            MathF.Pow(AttackPerLevel, level) * MathF.Pow(roster.PerMerge, mergeLevel),
        AttackSpeed => MathF.Pow(roster.AttackIntervalPerLevel, level),
        _ => 1,
    };
}

/// <summary>Where growth spreads to from a merged plant: around the ring, to the outer rings (up) and the inner ones.</summary>
internal enum MergeDirection
{
    cw,
    ccw,
    up,
    down,
    cwUp,
    cwDown,
    ccwUp,
    ccwDown,
}
