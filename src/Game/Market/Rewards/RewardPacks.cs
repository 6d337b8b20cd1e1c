using Core;

namespace Sproutmere;

public enum UnlockWorldFilterMode
{
    /// <summary>Only heroes and sprinklers of worlds that the player has reached.</summary>
    RespectUnlockWorld = 0,
    IgnoreUnlockWorld = 1,
}

/// <summary>What a seed pack says about the card packs inside it.</summary>
public enum UnlockWorldFilterOverride
{
    Inherit = 0,
    RespectUnlockWorld = 1,
    IgnoreUnlockWorld = 2,
}

/// <summary>A handful of cards of one rarity; chance chooses whose.</summary>
/// <param name="maxCardVariety">The most heroes or sprinklers that share them.</param>
/// <param name="fromLocked">Prefers those whom the player does not have yet.</param>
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

/// <summary>Some runes of a category and rarity; chance chooses which.</summary>
/// <param name="maxRuneVariety">The most kinds among them.</param>
/// <param name="fromLocked">Prefers those whom the player does not have yet.</param>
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
