using static TobHelper.LocalizationKey;

namespace Sproutmere;

public sealed class FirstChainOfferButton() : OfferMenuButton("icons/offer/chain", offer)
{
    public void Construct(ShopChainOffersSectionManagerV1 chain) => Offer = chain;
}

public sealed class SecondChainOfferButton() : OfferMenuButton("icons/offer/chain", offer)
{
    public void Construct(ShopChainOffersSectionManagerV2 chain) => Offer = chain;
}
