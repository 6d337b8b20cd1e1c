using static TobHelper.LocalizationKey;

namespace Sproutmere;

public sealed class FirstChainOfferButton() : OfferMenuButton("icons/offer/chain", offer)
{
    public void Construct(FirstChainOffersManager chain) => Offer = chain;
}

public sealed class SecondChainOfferButton() : OfferMenuButton("icons/offer/chain", offer)
{
    public void Construct(SecondChainOffersManager chain) => Offer = chain;
}
