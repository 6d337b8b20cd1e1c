namespace Sproutmere;

/// <summary>An offer with a service and a popup of its own.</summary>
public abstract class TimedOffer(TimedOfferSettings settings, ResourceFrom source, OfferServices services)
    : LimitedOffer(settings, source, services), IInitializable, ITickable
{
    protected sealed override bool IsUnlocked =>
        settings is { enabled: true, offerDurationHours: > 0, IsComplete: true } && Services.Chapters.EndlessLevelIndex >= settings.unlockLevel;

    public void Initialize()
    {
        if (!settings.IsComplete)
            Log.Warning($"{Key.category} is not offered: something in it can't be bought.");
        Update();
    }
}
