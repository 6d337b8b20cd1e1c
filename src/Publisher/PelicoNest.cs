using Pelico.Sdk.Ads;
using Pelico.Sdk.Configuration;
using Pelico.Sdk.Logging;
using Sproutmere.Engine;

namespace PelicoGames.PelicoNest;

/// <summary>
/// The publisher's services: first the configuration, then ads. They always start, even if one of them fails.
/// </summary>
public sealed class PelicoNest(
    GameLoop loop, PrivacyService privacy, IEnumerable<IRewardedAdProvider> rewardedAds,
    IEnumerable<IInterstitialAdProvider> interstitialAds) : IInitializable
{
    public event Action PreInitializationCompleted;
    public event Action Initialized;

    /// <summary>The configuration can be read.</summary>
    public bool IsPreInitializationCompleted { get; private set; }

    /// <summary>Ads can be asked for.</summary>
    public bool IsInitialized { get; private set; }

    public RewardedAds RewardedAds { get; } = new(loop, rewardedAds.FirstOrDefault());
    public FullScreenAds InterstitialAds { get; } = new(loop, interstitialAds.FirstOrDefault(), "interstitial");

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
        await RewardedAds.Initialize();
        await InterstitialAds.Initialize();
        IsInitialized = true;
        Initialized?.Invoke();
    }
}
