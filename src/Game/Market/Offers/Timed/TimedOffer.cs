namespace Sproutmere;

/// <summary>An offer with a service and a popup of its own.</summary>
public abstract class TimedOffer(LimitedOfferSettings settings, ResourceFrom source, OfferServices services)
    : LimitedOffer(settings, source, "section", services), IInitializable, ITickable
{
    public void Initialize() => Update();
}
