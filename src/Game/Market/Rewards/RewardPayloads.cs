using Sproutmere.LuckyRoll;
using Sproutmere.Pinball;

namespace TobHelper;

/// <summary>Counts that designers give as a fixed number or as a range.</summary>
public record struct BonusAmountRange(bool useRandomAmount, int amountMin, int amountMax, int amountFixed)
{
    public readonly int Largest => Math.Max(0, useRandomAmount ? Math.Max(amountMin, amountMax) : amountFixed);

    /// <summary>Draws anew at each call.</summary>
    public readonly int GetAmount() => useRandomAmount
        ? GameLoop.Current.Random.Range(amountMin, Math.Max(amountMin, amountMax) + 1)
        : Math.Max(0, amountFixed);
}

/// <summary>The range is only used in settings; a reward that is given has an amount.</summary>
public record struct RewardCurrency(Currency currency, bool randomAmount = false, float min = 0, float max = 0);

/// <summary>Cards of one hero or one sprinkler.</summary>
public record struct CardRewardData(PlaceableType cardType, SoldierType soldierType, SprinklerType sprinklerType, int amount)
{
    public readonly CardId card => cardType == PlaceableType.Sprinkler ? sprinklerType : soldierType;
}

/// <summary>Cards that stand in for any of their rarity.</summary>
public record struct UniversalCardRewardData(CardType cardType, Rarity rarity, int amount);

/// <param name="duration">Minutes of one.</param>
public record struct SpeedUpRewardData(int duration, int amount);

public record struct EnergyRewardData(EnergyType type, EnergyStatType statType, int amount);

public record struct SkinVariantRewardData(SoldierType soldierType, int variantIndex);

public record struct RewardArtifactData(ArtifactDefinition definition);

public record struct RewardDiceData(DiceType type, int amount);

public record struct RewardPinballData(PinballRewardType type, int amount);

public record struct RuneRewardData(ItemIdentifier itemId, Rarity rarity, Tier tier, int amount);
