using Pelico.Sdk.Configuration;
using Pelico.Sdk.MediationMax;
using Sproutmere.Engine;

namespace Pelico.Sdk.Ads.Local;

/// <summary>Plays the mediation service without leaving this computer: its ads are those that the game has for itself.</summary>
public sealed class LocalAdNetwork(GameLoop loop, IAdScreen screen) : IMaxSdk
{
    public event Action? OnSdkInitializedEvent;

    public IMaxFullScreenAds InterstitialAds => field ??= new LocalFullScreenAds(this, screen, AdType.Interstitial);
    public IMaxFullScreenAds RewardedAds => field ??= new LocalFullScreenAds(this, screen, AdType.RewardedVideo);
    public IMaxBannerAds BannerAds => field ??= new LocalBannerAds(this, screen);

    internal static LocalNetworkConfig Settings => Config.Read<LocalNetworkConfig>();

    internal bool IsInitialized { get; private set; }

    public void SetExtraParameter(string key, string value) { }

    public void SetUserId(string userId) { }

    public void SetHasUserConsent(bool hasUserConsent) { }

    public void InitializeSdk(IReadOnlyList<string> adUnitIds) => Start().Forget();

    /// <summary>Takes its time, as the settings say, and then tells how to answer.</summary>
    internal async Task<Conduct> Decide(Func<LocalNetworkConfig, Conduct> read, float seconds)
    {
        await loop.Waits.UnscaledSeconds(read(Settings) == Conduct.Slow ? Settings.SecondsWhenSlow : seconds);
        while (read(Settings) == Conduct.Silent)
            await loop.Waits.UnscaledSeconds(1);
        return read(Settings);
    }

    private async Task Start()
    {
        IsInitialized = await Decide(settings => settings.Start, seconds: 0) != Conduct.Refuses;
        OnSdkInitializedEvent?.Invoke();
    }
}
