using Newtonsoft.Json;

namespace TobHelper;

/// <summary>What lies at the stall of the day. Times are UTC.</summary>
public sealed class DailyOfferSectionStorage
{
    [JsonConverter(typeof(TicksConverter))] public DateTime lastRefreshUtcTicks;
    [JsonConverter(typeof(TicksConverter))] public DateTime nextManualRefreshAllowedUtcTicks;
    public List<DailyOfferData> offers = [];
}

/// <summary>Goods at the stall, and how often they were taken.</summary>
public sealed class DailyOfferData
{
    public ShopDailyOfferProductType product;
    public RewardType type;
    public CurrencyType currencyType;
    public int amount;
    public Currency cost;
    public CardType cardType;
    public Rarity cardRarity;

    /// <summary>Whose cards they are. This is open as long as the place is locked.</summary>
    public SoldierType soldierType;
    public SprinklerType sprinklerType;

    public int freeClaimsUsed;
    public int rewardedClaimsUsed;
    public int currencyClaimsUsed;

    public bool IsResolved => type != RewardType.Cards || soldierType != default || sprinklerType != default;

    /// <summary>False if a damaged or older game has saved what isn't there.</summary>
    public bool IsKnown => (!IsResolved || RewardData.TryRead(Reward.ToText(), out _)) && (cost.amount == 0 || CurrencySettings.Of(cost.type) != null);

    public RewardData Reward => type == RewardType.Currency ? RewardData.Of(currencyType, amount)
        : cardType == CardType.Sprinkler ? RewardData.Of(sprinklerType, amount)
        : RewardData.Of(soldierType, amount);
}

partial class ShopStorage
{
    public DailyOfferSectionStorage dailyOfferSectionStorage = new();
}
