namespace Sproutmere;

/// <summary>The offers for a game without ads between levels, and where they are shown.</summary>
public sealed record NoAdsSettings
{
    public bool Enabled { get; init; } = true;
    public bool MenuButtonEnabled { get; init; } = true;
    public NoAdsMainMenuButtonAction MainMenuButtonAction { get; init; }
    public NoAdsOfferType MainMenuOfferType { get; init; } = NoAdsOfferType.NoAdsPack1;
    public IReadOnlyList<NoAdsOfferSettings> Offers { get; init; } = [];

    public static NoAdsSettings Read() => Settings.Read<NoAdsSettings>("no-ads");

    public static IEnumerable<ContentFault> FindFaults() => Read().Offers
        .Where(offer => !offer.IsValid || !offer.HasReward(RewardType.NoAds))
        .Select(offer => new ContentFault("data/no-ads.json", $"{offer.type}", "It needs a type, a product and NoAds among its rewards."));

    public IEnumerable<NoAdsOfferSettings> ValidOffers => Offers.Where(offer => offer.IsValid);

    /// <summary>The valid offer of this type, or null.</summary>
    public NoAdsOfferSettings GetOffer(NoAdsOfferType type) => ValidOffers.FirstOrDefault(offer => offer.type == type);

    /// <summary>The valid offer of this type, or the first one.</summary>
    public NoAdsOfferSettings GetOfferOrDefault(NoAdsOfferType preferredType) => GetOffer(preferredType) ?? ValidOffers.FirstOrDefault();

    public NoAdsOfferSettings GetOffer(InAppPurchaseProductType product) => Offers.FirstOrDefault(offer => offer.product == product);

    public bool DoesProductGrantNoAds(InAppPurchaseProductType product) => GetOffer(product)?.HasReward(RewardType.NoAds) == true;
}

public sealed record NoAdsOfferSettings
{
    public NoAdsOfferType type { get; init; }
    public InAppPurchaseProductType product { get; init; }
    public Rewards rewards { get; init; } = [];

    public bool IsValid => type != NoAdsOfferType.None && product != InAppPurchaseProductType.None;

    public bool HasReward(RewardType kind) => rewards.Exists(reward => reward.type == kind);
}

public enum NoAdsOfferType
{
    None = 0,
    NoAdsPack1 = 2,
    NoAdsPack2 = 3,
}

public enum NoAdsMainMenuButtonAction
{
    PurchaseOffer = 0,
    OpenPopup = 1,
}
