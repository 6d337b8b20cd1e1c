using Core;

namespace Sproutmere;

public enum UnlockWorldFilterMode
{
    /// <summary>Only heroes and sprinklers of worlds that the player has reached.</summary>
    RespectUnlockWorld = 0,
    IgnoreUnlockWorld = 1,
}

/// <summary>How a seed pack changes the rules of the card packs inside it.</summary>
public enum UnlockWorldFilterOverride
{
    Inherit = 0,
    RespectUnlockWorld = 1,
    IgnoreUnlockWorld = 2,
}

/// <summary>Cards of one rarity, of random heroes or sprinklers.</summary>
/// <param name="maxCardVariety">The maximum number of different heroes or sprinklers.</param>
/// <param name="fromLocked">Prefers heroes or sprinklers that are still locked.</param>
public record struct RewardCardPack(
    PlaceableType placeableType, Rarity rarity, int maxCardVariety, bool useRandomAmount, int amountMin, int amountMax, int amountFixed,
    bool fromLocked = false, UnlockWorldFilterMode unlockWorldFilterMode = UnlockWorldFilterMode.RespectUnlockWorld)
{
    /// <summary>Draws anew at each call.</summary>
    public readonly int GetAmount() => new BonusAmountRange(useRandomAmount, amountMin, amountMax, amountFixed).GetAmount();

    public readonly bool IgnoresUnlockWorldFilter(UnlockWorldFilterOverride ofPack) =>
        GetEffectiveUnlockWorldFilterMode(ofPack) == UnlockWorldFilterMode.IgnoreUnlockWorld;

    public readonly UnlockWorldFilterMode GetEffectiveUnlockWorldFilterMode(UnlockWorldFilterOverride ofPack) => ofPack switch
    {
        UnlockWorldFilterOverride.RespectUnlockWorld => UnlockWorldFilterMode.RespectUnlockWorld,
        UnlockWorldFilterOverride.IgnoreUnlockWorld => UnlockWorldFilterMode.IgnoreUnlockWorld,
        _ => unlockWorldFilterMode,
    };
}

/// <summary>Random runes of a category and rarity.</summary>
/// <param name="maxRuneVariety">The maximum number of different runes.</param>
/// <param name="fromLocked">Prefers heroes or sprinklers that are still locked.</param>
public record struct RewardRunePack(
    RuneCategory category, Rarity rarity, Tier tier, int maxRuneVariety, bool useRandomAmount, int amountMin, int amountMax, int amountFixed,
    bool fromLocked = false)
{
    /// <summary>Draws anew at each call.</summary>
    public readonly int GetAmount() => new BonusAmountRange(useRandomAmount, amountMin, amountMax, amountFixed).GetAmount();
}

/// <param name="rolls">How often the chest is opened.</param>
public record struct RewardRuneChest(RuneChestSettings chest, int rolls)
{
    public readonly int GetRolls() => Math.Max(1, rolls);
}
