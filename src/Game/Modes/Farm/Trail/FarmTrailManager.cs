using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>An offer in steps, listed in "farm-trail.json", some of them free. What holds for all trails stands in <see cref="TrailManager"/>.</summary>
public sealed class FarmTrailManager(FarmTrailSettings settings, OfferServices services) : TrailManager(settings, services), IScheduledOffer
{
    public OfferKeyReference Key => new(InAppPurchaseProductCategory.FarmTrail);
    public override string Title => LocalizationService.Get(farm_trail);
    public bool IsAvailable => IsOffered && IsUnlocked;

    protected override TrailSectionStorage Saved => Services.Storage.Data.shop.farmTrail;
    protected override ResourceFrom Source => ResourceFrom.FarmTrail;

    public void ShowPopup() => Services.Loop.Scene.Popup<FarmTrailPopup>().Show();
}

public sealed record FarmTrailSettings : TrailSettings
{
    public static FarmTrailSettings Read() => Settings.Read<FarmTrailSettings>("farm-trail");

    public static IEnumerable<ContentFault> FindFaults() => Read().FindFaults("data/farm-trail.json");
}
