namespace Sproutmere;

/// <summary>What heroes and sprinklers tell about themselves to whoever deals with their cards.</summary>
public interface ICardInfo
{
    CardId card { get; }
    Rarity rarity { get; }
    LocalizationKey title { get; }

    /// <summary>No pack gives the first card of it.</summary>
    bool isPurchaseOnly { get; }

    /// <summary>From this world on packs may hold its first card.</summary>
    int unlockWorld { get; }

    /// <summary>What the player pays who does not want to wait for a card.</summary>
    CurrencyCardCostPair unlockCostData { get; }
}
