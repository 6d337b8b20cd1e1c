using static TobHelper.LocalizationKey;

namespace Sproutmere;

public sealed class FarmTrailMenuButton() : OfferMenuButton("icons/offer/trail", farm_trail)
{
    private FarmTrailManager _manager;

    protected override IScheduledOffer Offer => _manager;
    protected override float SecondsLeft => _manager.RemainingSeconds;

    public void Construct(FarmTrailManager manager) => _manager = manager;
}
