namespace TobHelper;

public sealed class ShopChainOffersSectionStorage : TrailSectionStorage
{
    public int claimedBarRewards;
}

partial class ShopStorage
{
    public ShopChainOffersSectionStorage chainOffers = new();
    public ShopChainOffersSectionStorage chainOffers2 = new();
}
