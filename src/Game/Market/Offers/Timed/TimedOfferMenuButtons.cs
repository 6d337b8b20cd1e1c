using static TobHelper.LocalizationKey;

namespace Sproutmere;

public sealed class HeroCardOffersButton() : OfferMenuButton("icons/offer/hero-cards", offer)
{
    public void Construct(HeroCardOffersManager manager) => Offer = manager;
}

public sealed class MiniMidiMaxiButton() : OfferMenuButton("icons/offer/three-packs", offer)
{
    public void Construct(MiniMidiMaxiManager manager) => Offer = manager;
}

public sealed class OneOrAllButton() : OfferMenuButton("icons/offer/one-or-all", offer)
{
    public void Construct(OneOrAllManager manager) => Offer = manager;
}
