namespace Sproutmere;

/// <summary>What heroes and sprinklers have in common for everything that deals with their cards.</summary>
public interface ICardInfo
{
    CardId card { get; }
    Rarity rarity { get; }
    LocalizationKey title { get; }

    /// <summary>Packs never contain its first card.</summary>
    bool isPurchaseOnly { get; }

    /// <summary>Packs may contain its first card from this world on.</summary>
    int unlockWorld { get; }

    /// <summary>The price to unlock it without a card.</summary>
    CurrencyCardCostPair unlockCostData { get; }
}
