using Pelico.Sdk.Ads;
using Pelico.Sdk.Configuration;
using Pelico.Sdk.Logging;
using Sproutmere.Engine;

namespace PelicoGames.PelicoNest;

/// <summary>
/// The publisher's services: first the configuration, then ads. They always start, even if one of them fails.
/// </summary>
public sealed class PelicoNest(
    GameLoop loop, Analytics analytics, PrivacyService privacy, IAdScreen screen, IEnumerable<IAdServiceProvider> services)
    : IInitializable
{
    public event Action PreInitializationCompleted;
    public event Action Initialized;

    /// <summary>The configuration can be read.</summary>
    public bool IsPreInitializationCompleted { get; private set; }

    /// <summary>Ads can be asked for.</summary>
    public bool IsInitialized { get; private set; }

    public FullScreenAds RewardedAds { get; } = new(loop, analytics, screen, AdType.RewardedVideo);
    public FullScreenAds InterstitialAds { get; } = new(loop, analytics, screen, AdType.Interstitial);
    public BannerAds BannerAds { get; } = new(loop);

    public void Initialize()
    {
        Config.Initialize();
        Logger.Level = Config.Read<LoggerConfig>().Level;
        privacy.Initialize();
        IsPreInitializationCompleted = true;
        PreInitializationCompleted?.Invoke();
        StartAds().Forget();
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
