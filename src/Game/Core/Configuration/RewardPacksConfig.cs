using Pelico.Sdk.Configuration;
using TobHelper;

[Config("reward_packs")]
public sealed class RewardPacksConfig
{
    [LiveOpsValue("level_reward_packs_scaling_enabled")] public bool level_reward_packs_scaling_enabled;
    [LiveOpsValue("level_reward_packs_scaling_start_level")] public int level_reward_packs_scaling_start_level;
    [LiveOpsValue("level_reward_packs_scaling_interval")] public int level_reward_packs_scaling_interval;
    [Between(0, 100)] [LiveOpsValue("level_reward_packs_seed_multiplier")] public float level_reward_packs_seed_multiplier;
    [Between(0, 100)] [LiveOpsValue("level_reward_packs_tool_multiplier")] public float level_reward_packs_tool_multiplier;
    [Between(0, 100)] [LiveOpsValue("level_reward_packs_card_multiplier")] public float level_reward_packs_card_multiplier;
    [LiveOpsValue("level_reward_packs_scaling_cap_level")] public int level_reward_packs_scaling_cap_level;
    [LiveOpsValue("iap_reward_packs_scaling_enabled")] public bool iap_reward_packs_scaling_enabled;
    [LiveOpsValue("iap_reward_packs_scaling_start_level")] public int iap_reward_packs_scaling_start_level;
    [LiveOpsValue("iap_reward_packs_scaling_interval")] public int iap_reward_packs_scaling_interval;
    [Between(0, 100)] [LiveOpsValue("iap_reward_packs_seed_multiplier")] public float iap_reward_packs_seed_multiplier;
    [Between(0, 100)] [LiveOpsValue("iap_reward_packs_tool_multiplier")] public float iap_reward_packs_tool_multiplier;
    [Between(0, 100)] [LiveOpsValue("iap_reward_packs_card_multiplier")] public float iap_reward_packs_card_multiplier;
    [LiveOpsValue("iap_reward_packs_scaling_cap_level")] public int iap_reward_packs_scaling_cap_level;
}

/// <summary>How seed packs grow with the player's level: those that levels give, and those that the shop sells.</summary>
public sealed class RewardPacksConfigProvider() : ConfigProvider<RewardPacksConfig>(new()
{
    level_reward_packs_scaling_start_level = 30,
    level_reward_packs_scaling_interval = 5,
    iap_reward_packs_scaling_start_level = 30,
    iap_reward_packs_scaling_interval = 5,
})
{
    public bool LevelScalingEnabled => Values.level_reward_packs_scaling_enabled;
    public int LevelStartLevel => Values.level_reward_packs_scaling_start_level;
    public int LevelInterval => Values.level_reward_packs_scaling_interval;
    public float LevelSeedMultiplier => Values.level_reward_packs_seed_multiplier;
    public float LevelToolMultiplier => Values.level_reward_packs_tool_multiplier;
    public float LevelCardMultiplier => Values.level_reward_packs_card_multiplier;
    public int LevelCapLevel => Values.level_reward_packs_scaling_cap_level;

    public bool IapScalingEnabled => Values.iap_reward_packs_scaling_enabled;
    public int IapStartLevel => Values.iap_reward_packs_scaling_start_level;
    public int IapInterval => Values.iap_reward_packs_scaling_interval;
    public float IapSeedMultiplier => Values.iap_reward_packs_seed_multiplier;
    public float IapToolMultiplier => Values.iap_reward_packs_tool_multiplier;
    public float IapCardMultiplier => Values.iap_reward_packs_card_multiplier;
    public int IapCapLevel => Values.iap_reward_packs_scaling_cap_level;

    public float LevelPackMultiplier(RewardPackScaleKind kind, int level) =>
        StepMultiplier(LevelScalingEnabled, LevelStartLevel, LevelInterval, LevelCapLevel, GetLevelIncrement(kind), level);

    public float StorePackMultiplier(RewardPackScaleKind kind, int level) =>
        StepMultiplier(IapScalingEnabled, IapStartLevel, IapInterval, IapCapLevel, GetIapIncrement(kind), level);

    /// <summary>1 below the start level; from there on, each full interval adds a step.</summary>
    /// <param name="capLevel">Levels above it count as this one; 0 for no limit.</param>
    internal static float StepMultiplier(bool enabled, int startLevel, int interval, int capLevel, float increment, int level)
    {
        if (!enabled || level < startLevel || interval < 1)
            return 1;

        var effectiveLevel = capLevel < 1 ? level : Math.Min(level, capLevel);
        return 1 + increment * Math.Max(0, (effectiveLevel - startLevel) / interval);
    }

    private float GetLevelIncrement(RewardPackScaleKind kind) => kind switch
    {
        RewardPackScaleKind.Seed => LevelSeedMultiplier,
        RewardPackScaleKind.Tool => LevelToolMultiplier,
        RewardPackScaleKind.Card => LevelCardMultiplier,
        _ => 0,
    };

    private float GetIapIncrement(RewardPackScaleKind kind) => kind switch
    {
        RewardPackScaleKind.Seed => IapSeedMultiplier,
        RewardPackScaleKind.Tool => IapToolMultiplier,
        RewardPackScaleKind.Card => IapCardMultiplier,
        _ => 0,
    };
}

public enum RewardPackScaleKind
{
    Seed = 0,
    Tool = 1,
    Card = 2,
}
