using Pelico.Sdk.Ads;
using Pelico.Sdk.Configuration;
using Pelico.Sdk.LiveOps;
using Pelico.Sdk.Logging;
using Sproutmere.Engine;

namespace PelicoGames.PelicoNest;

/// <summary>
/// The publisher's services: first the configuration, then ads. They always start, even if one of them fails.
/// </summary>
public sealed class PelicoNest(
    GameLoop loop, Identifiers identifiers, SegmentationIdentifiers segments, LiveOpsService liveOps, Analytics analytics,
    PrivacyService privacy, IAdScreen screen, IEnumerable<IAdServiceProvider> services)
    : IInitializable
{
    private const float SecondsForTheMenu = 2; // in which the processor belongs to the first scene alone

    public event Action? PreInitializationCompleted;
    public event Action? Initialized;

    /// <summary>The configuration can be read.</summary>
    public bool IsPreInitializationCompleted { get; private set; }

    /// <summary>Ads can be asked for.</summary>
    public bool IsInitialized { get; private set; }

    public FullScreenAds RewardedAds { get; } = new(loop, analytics, screen, AdType.RewardedVideo);
    public FullScreenAds InterstitialAds { get; } = new(loop, analytics, screen, AdType.Interstitial);
    public BannerAds BannerAds { get; } = new(loop);

    public void Initialize()
    {
        // What live-ops said last holds from the beginning. Whatever it says today comes into a game that runs already.
        liveOps.SegmentationInfoUpdated += ShareSegments;
        liveOps.RequestCompleted += request =>
            analytics.TrackEvent(new LiveOpsRequest(request.RequestPath, (float)request.Duration.TotalSeconds, request.Error));
        liveOps.Initialize();
        analytics.LiveOpsEnvironment = liveOps.EnvironmentName;
        Config.Initialize(new LiveOpsPatchSource(liveOps));
        Logger.Level = Config.Read<LoggerConfig>().Level;
        privacy.Initialize();
        IsPreInitializationCompleted = true;
        PreInitializationCompleted?.Invoke();
        StartAds().Forget();
        AskLiveOps().Forget();
    }

    private async Task AskLiveOps()
    {
        await loop.Waits.UnscaledSeconds(SecondsForTheMenu);
        var attributes = analytics.GetUserProperties().ToDictionary(property => property.Key, property => (object)property.Value);
        await liveOps.PushAttributes(identifiers.PelicoGamesId, attributes);
        await liveOps.FetchConfig(identifiers.PelicoGamesId);
    }

    private void ShareSegments()
    {
        segments.PlayerSegmentsId = liveOps.SegmentationInfo.SegmentBitArray;
        segments.ZorvexId = string.Join(',', liveOps.SegmentationInfo.VariantIds);
    }

    private async Task StartAds()
    {
        var source = Config.Read<AdProviderSelectionConfig>().Source;
        var service = services.FirstOrDefault(service => service.Source == source);
        await RewardedAds.Initialize(service?.RewardedAds, Config.Read<RewardedWaterfallConfig>());
        await InterstitialAds.Initialize(service?.InterstitialAds, Config.Read<InterstitialWaterfallConfig>());
        BannerAds.Initialize(service?.BannerAds).Forget(); // the game gets on without
        IsInitialized = true;
        Initialized?.Invoke();
    }
}
