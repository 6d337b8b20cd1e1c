using static TobHelper.LocalizationKey;

namespace TobHelper;

/// <summary>
/// What heroes and sprinklers have in common between battles: their first card brings them to the player, further cards and a
/// currency raise their levels.
/// </summary>
public abstract class RosterManager<TType, TInfo>(
    IStorage storage, SignalBus signalBus, ChapterManager chapterManager, CurrencyManager currencyManager,
    CardManager cardManager) : IInitializable
    where TType : struct, Enum
    where TInfo : struct, ICardInfo
{
    /// <summary>New ones that the player has not been shown yet. The code that shows them removes them.</summary>
    public List<TType> UnlockPopupQueue => Saved.unannounced;

    protected IStorage Storage => storage;
    protected SignalBus SignalBus => signalBus;
    protected CurrencyManager CurrencyManager => currencyManager;
    protected ChapterManager ChapterManager => chapterManager;
    protected CardManager CardManager => cardManager;

    protected abstract RosterStorage<TType> Saved { get; }
    protected abstract IReadOnlyList<TInfo> AllInfos { get; }
    protected abstract ResourceSink UpgradeSink { get; }
    protected abstract ResourceSink UnlockSink { get; }

    public void Initialize()
    {
        UnlockPopupQueue.RemoveAll(type => !IsKnown(type));
        signalBus.Subscribe<CharacterCardChangedSignal>(OnCardChangedSignal);
    }

    public abstract TInfo GetInfo(TType type);

    // Unlocking

    /// <summary>Unlocks it for free. It is shown to the player at the next opportunity.</summary>
    /// <param name="message">Why it did not work.</param>
    public bool Unlock(TType type, ResourceInfo resourceInfo, out string message)
    {
        message = IsUnlocked(type) ? "Already unlocked" : "";
        if (message != "")
            return false;

        ForceUnlock(type);
        UnlockPopupQueue.Add(type);
        FireUnlocked(type, resourceInfo);
        return true;
    }

    /// <summary>Unlocks it for its price, without a card.</summary>
    /// <inheritdoc cref="Unlock"/>
    public bool TryBuy(TType type, string sourceId, out string message)
    {
        var cost = GetUnlockCost(type);
        message = IsUnlocked(type) || IsUnlockable(type) ? ""
            : IsOnSale(type) ? LocalizationService.Get(not_enough_currency)
            : MenuButton.DescribeLock(GetSaleLevel(type));
        if (message != "" || IsUnlocked(type))
            return false;

        currencyManager.Remove(cost.currencyCost, ResourceInfo.Sink(UnlockSink, $"{type}"));
        cardManager.GetSave(GetInfo(type).card).seen = true; // the player has just seen it
        return Unlock(type, ResourceInfo.Source(ResourceFrom.Shop, sourceId), out message);
    }

    /// <summary>Unlocks it without a popup or signal.</summary>
    public void ForceUnlock(TType type)
    {
        Saved.Unlock(type);
        storage.SaveSoon();
    }

    public bool IsUnlocked(TType type) => Saved.unlockeds.Contains(type);

    /// <summary>In the order in which they came.</summary>
    public IReadOnlyList<TType> GetUnlockeds() => [.. Saved.unlockeds.Where(IsKnown)];

    public int GetUnlockedsCount() => GetUnlockeds().Count;

    public int GetLockedsCount() => AllInfos.Count(info => !cardManager.IsUnlocked(info.card));

    public int GetLockedsCountOfRarity(Rarity rarity) =>
        AllInfos.Count(info => info.rarity == rarity && !cardManager.IsUnlocked(info.card));

    /// <summary>Whether the player has come far enough to buy it, whatever it costs.</summary>
    public bool IsOnSale(TType type) => chapterManager.EndlessLevelIndex >= GetSaleLevel(type);

    /// <summary>The level from which on it can be bought. Null once the player has reached it.</summary>
    public int? GetLevelToReach(TType type) => IsOnSale(type) ? null : GetSaleLevel(type);

    /// <summary>Whether the player can buy it now.</summary>
    public bool IsUnlockable(TType type)
    {
        var cost = GetUnlockCost(type);
        return IsOnSale(type) && cost.currencyCost.type != CurrencyType.Undefined && currencyManager.Has(cost.currencyCost)
            && cardManager.Has(GetInfo(type).card, cost.cardCost);
    }

    public CurrencyCardCostPair GetUnlockCost(TType type) => GetInfo(type).unlockCostData;

    public bool IsWorldReached(TType type) => chapterManager.EndlessWorldIndex >= GetInfo(type).unlockWorld;

    /// <summary>Whether the player has a new one and has not looked at it yet.</summary>
    public bool HasAnyNew() => GetUnlockeds().Any(type => !cardManager.GetSave(GetInfo(type).card).seen);

    // Levels

    public int GetLevel(TType type) => Saved.GetSave(type).level;

    public void SetLevel(TType type, int level)
    {
        Saved.GetSave(type).level = level;
        storage.SaveSoon();
    }

    public abstract bool IsMaxed(TType type);

    public abstract CurrencyCardCostPair GetCurrentUpgradeCost(TType type);

    /// <summary>Whether the player has enough cards for it, whatever else it costs.</summary>
    public bool IsUpgradableCard(TType type) =>
        !IsMaxed(type) && cardManager.Has(GetInfo(type).card, GetCurrentUpgradeCost(type).cardCost);

    public bool IsUpgradable(TType type) =>
        IsUpgradableCard(type) && HasUpgradeCurrency(GetCurrentUpgradeCost(type).currencyCost);

    public bool HasAnyUpgradable() => GetUnlockeds().Any(IsUpgradable);

    public virtual bool HasUpgradeCurrency(Currency cost) => currencyManager.Has(cost);

    /// <param name="reference">Who asked for it.</param>
    /// <param name="message">Why it did not work, in the player's language. Empty if a popup explains it.</param>
    /// <param name="shown">What the player was told that it costs, if he was.</param>
    public bool Upgrade(TType type, string reference, out string message, CurrencyCardCostPair? shown = null)
    {
        var cost = shown ?? GetCurrentUpgradeCost(type);
        message = IsMaxed(type) ? LocalizationService.Get(already_maxed) : "";
        if (message != "" || !CanPay(type, cost, out message))
            return false;

        var level = GetLevel(type) + 1;
        SetLevel(type, level);
        currencyManager.Remove(cost.currencyCost, ResourceInfo.Sink(UpgradeSink, $"{type}"));
        cardManager.TryRemove(GetInfo(type).card, cost.cardCost, ResourceInfo.Sink(UpgradeSink, reference));
        AudioManager.Instance.PlaySound(AudioType.CharacterUpgrade);
        FireUpgraded(type, level, reference);
        return true;
    }

    // Numbers

    public IReadOnlyList<StatValuePair> GetCurrentStats(TType type) => GetStats(type).Get(GetLevel(type));

    public float GetStatValue(TType type, StatType stat, int level) => GetStats(type).GetStatValue(level, stat);

    public virtual float GetStatCurrentValue(TType type, StatType stat) => GetStatValue(type, stat, GetLevel(type));

    public float GetStatNextValue(TType type, StatType stat) => GetStatValue(type, stat, GetLevel(type) + 1);

    /// <summary>What the next upgrade will make of the current value.</summary>
    public virtual float GetStatUpgradedValue(TType type, StatType stat) => GetStatNextValue(type, stat);

    protected abstract StatsContainer GetStats(TType type);

    /// <summary>The player's level from which on it can be bought.</summary>
    protected virtual int GetSaleLevel(TType type) => 1;

    protected abstract bool CanPay(TType type, CurrencyCardCostPair cost, out string message);

    protected bool HasCards(TType type, CurrencyCardCostPair cost, out string message)
    {
        var hasCards = cardManager.Has(GetInfo(type).card, cost.cardCost);
        message = hasCards ? "" : LocalizationService.Get(not_enough_cards);
        return hasCards;
    }

    protected abstract void FireUnlocked(TType type, ResourceInfo resourceInfo);

    protected abstract void FireUpgraded(TType type, int level, string reference);

    protected abstract void OnCardChangedSignal(CharacterCardChangedSignal signal);

    // A newer version of the game may have saved others. They wait for it in the saved game.
    private bool IsKnown(TType type) => GetInfo(type).rarity != Rarity.Undefined;
}
