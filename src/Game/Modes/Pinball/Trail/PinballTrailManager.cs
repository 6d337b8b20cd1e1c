using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>Feeds barn pinball with balls. That mode and the menu lead to it.</summary>
public sealed class PinballTrailManager(PinballTrailSettings settings, OfferServices services) : TrailManager(settings, services)
{
    public override string Title => LocalizationService.Join(chicken, trail);

    protected override TrailSectionStorage Saved => Services.Storage.Data.shop.pinballTrail;
    protected override ResourceFrom Source => ResourceFrom.PinballTrail;
}

public sealed record PinballTrailSettings : TrailSettings
{
    public static PinballTrailSettings Read() => Settings.Read<PinballTrailSettings>("pinball-trail");

    public static IEnumerable<ContentFault> FindFaults() => Read().FindFaults("data/pinball-trail.json");
}
