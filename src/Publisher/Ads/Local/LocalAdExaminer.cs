using Pelico.Sdk.AppHarbrMax;
using Pelico.Sdk.MediationMax;
using Sproutmere.Engine;

namespace Pelico.Sdk.Ads.Local;

/// <summary>Blocks the ads that the settings call bad.</summary>
public sealed class LocalAdExaminer(GameLoop loop, IMaxSdk mediation) : IAppHarbrSdk
{
    private const double SecondsToExamine = 0.3;

    private readonly HashSet<string> _watched = [];

    public event Action<string>? OnAdAnalyzedEvent;
    public event Action<string>? OnAdBlockedEvent;

    public Task<string?> Initialize(string apiKey, bool isDebug)
    {
        foreach (var ads in (IMaxAds[])[mediation.InterstitialAds, mediation.RewardedAds, mediation.BannerAds])
            ads.OnAdLoadedEvent += (adUnitId, _) => Examine(adUnitId).Forget();
        return Task.FromResult<string?>(null);
    }

    public void Watch(AdType type, string adUnitId, string? position) => _watched.Add(adUnitId);

    public void UnwatchBanner(string adUnitId) => _watched.Remove(adUnitId);

    public AppHarbrAdState GetState(AdType type, string adUnitId) =>
        !_watched.Contains(adUnitId) ? AppHarbrAdState.Unknown
        : LocalAdNetwork.Settings.BadAdUnits.Contains(adUnitId) ? AppHarbrAdState.Blocked
        : AppHarbrAdState.Verified;

    private async Task Examine(string adUnitId)
    {
        await loop.Waits.UnscaledSeconds(SecondsToExamine);
        if (GetState(default, adUnitId) == AppHarbrAdState.Blocked)
            OnAdBlockedEvent?.Invoke(adUnitId);
        else
            OnAdAnalyzedEvent?.Invoke(adUnitId);
    }
}
