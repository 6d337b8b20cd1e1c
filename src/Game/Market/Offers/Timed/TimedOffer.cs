namespace Sproutmere;

/// <summary>An offer with a service and a popup of its own.</summary>
public abstract class TimedOffer(TimedOfferSettings settings, ResourceFrom source, OfferServices services)
    : LimitedOffer(settings, source, services), IInitializable, ITickable
{
    protected sealed override bool IsUnlocked =>
        settings is { enabled: true, offerDurationHours: > 0 } && Services.Chapters.EndlessLevelIndex >= settings.unlockLevel;

    public void Initialize() => Update();
}
