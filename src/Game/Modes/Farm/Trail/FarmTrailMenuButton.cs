using static TobHelper.LocalizationKey;

namespace Sproutmere;

public sealed class FarmTrailMenuButton() : OfferMenuButton("icons/offer/trail", farm_trail)
{
    public void Construct(FarmTrailManager manager) => Offer = manager;
}
