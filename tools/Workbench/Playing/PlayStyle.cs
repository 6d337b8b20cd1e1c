namespace Sproutmere.Workbench;

/// <summary>What a scripted player understands of the game. The more he wins than the others, the more his decisions are worth.</summary>
public enum PlayStyle
{
    /// <summary>Thinks about which pair, which place and which perk does most.</summary>
    Sensible,

    /// <summary>Takes any of them.</summary>
    Careless,

    /// <summary>As sensible as the first, but every plant stays as it came.</summary>
    NeverMerges,

    /// <summary>As sensible as the first, but plants wherever water comes, and merges any pair.</summary>
    AnyPlace,

    /// <summary>As sensible as the first, but takes any perk.</summary>
    AnyPerk,

    /// <summary>As sensible as the first, but always takes a perk for a hero, if there is one.</summary>
    HeroPerks,

    /// <summary>As sensible as the first, but never pays for a rock, and merges as if none could open.</summary>
    LeavesRocks,

    /// <summary>Touches nothing that needn't be touched.</summary>
    Idle,
}
