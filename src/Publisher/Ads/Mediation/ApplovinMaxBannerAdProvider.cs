using Pelico.Sdk.Ads;
using Pelico.Sdk.Logging;
using Sproutmere.Engine;

namespace Pelico.Sdk.MediationMax;

/// <summary>Banners of the mediation service. Once made, they load new ads by themselves.</summary>
internal sealed class ApplovinMaxBannerAdProvider(
    IMaxBannerAds sdk, MaxInitializer initializer, AdAnalytics analytics, IEnumerable<IBannerAdMonitor> monitors, Logger logger)
    : IBannerAdProvider
{
    private readonly AdMonitorBundle<IBannerAdMonitor> _monitors = new(monitors, logger);
    private readonly Dictionary<string, BannerInfo> _createdBanners = [];
    private AdLoader<IBannerAdMonitor> _loader = null!; // set by InitializeAsync

    public event Action<AdInfo>? AdClicked;

    public Task InitializeAsync()
    {
        sdk.OnAdClickedEvent += OnClicked;
        analytics.CustomBannerDataInvalidated += UpdateAllCustomBannerData;
        _loader = new(sdk, initializer, analytics, _monitors, logger, "a banner");
        return _loader.Initialize();
    }

    public Task<bool> LoadAdAsync(string adUnitId, string placementName, BannerStyle style) => _loader.Load(
        adUnitId, monitor => monitor.BeforeAdLoadAsync(adUnitId, style), () => Create(adUnitId, placementName, style));

    public bool CanShowAd(string adUnitId) => _createdBanners.ContainsKey(adUnitId);

    public void ShowAd(string adUnitId)
    {
        _createdBanners[adUnitId].IsShown = true;
        sdk.Show(adUnitId);
    }

    public void HideAd(string adUnitId)
    {
        _createdBanners[adUnitId].IsShown = false;
        sdk.Hide(adUnitId);
    }

    public void DestroyAd(string adUnitId)
    {
        _monitors.AdLoadConsumed(adUnitId);
        _createdBanners.Remove(adUnitId);
        sdk.Destroy(adUnitId);
    }

    public BannerStyle? GetAdStyle(string adUnitId) => _createdBanners.GetValueOrDefault(adUnitId)?.Style;

    public void SetAdStyle(string adUnitId, BannerStyle style)
    {
        _createdBanners[adUnitId].Style = style;
        sdk.SetBackgroundColor(adUnitId, style.BackgroundColor);
        sdk.UpdatePosition(adUnitId, PlaceOf(style));
    }

    public Box GetAdRect(string adUnitId)
    {
        if (_createdBanners.GetValueOrDefault(adUnitId) is not { IsShown: true })
            return default;

        var layout = sdk.GetLayout(adUnitId);
        if (layout.Size.LengthSquared() < 1e-10)
            return default;

        var density = sdk.ScreenDensity;
        return new(
            MathF.Round(layout.X * density), MathF.Round(sdk.ScreenHeight - layout.Top * density),
            MathF.Round(layout.Width * density), MathF.Round(layout.Height * density));
    }

    private static MaxAdViewPosition PlaceOf(BannerStyle style) =>
        style.Position == BannerPosition.Top ? MaxAdViewPosition.TopCenter : MaxAdViewPosition.BottomCenter;

    private void Create(string adUnitId, string placementName, BannerStyle style)
    {
        analytics.RegisterAdLoadStarted(adUnitId);
        try
        {
            sdk.Create(adUnitId, PlaceOf(style));
            sdk.SetExtraParameter(adUnitId, "adaptive_banner", "true");
            sdk.SetExtraParameter(adUnitId, "disable_auto_retries", "true");
            _createdBanners.Add(adUnitId, new() { PlacementName = placementName });
            SetAdStyle(adUnitId, style);
            sdk.SetPlacement(adUnitId, placementName);
            UpdateCustomBannerData(adUnitId, placementName);
        }
        catch
        {
            _createdBanners.Remove(adUnitId);
            sdk.Destroy(adUnitId);
            throw;
        }
    }

    private void OnClicked(string adUnitId, MaxAdInfo ad) => logger.Guard(
        "Someone failed to hear of a click.",
        () => AdClicked?.Invoke(new(adUnitId, _createdBanners.GetValueOrDefault(adUnitId)?.PlacementName)));

    private void UpdateAllCustomBannerData()
    {
        foreach (var (adUnitId, banner) in _createdBanners)
            UpdateCustomBannerData(adUnitId, banner.PlacementName);
    }

    private void UpdateCustomBannerData(string adUnitId, string placementName) =>
        sdk.SetCustomData(adUnitId, analytics.MakeBannerAdCustomData(placementName));

    private sealed class BannerInfo
    {
        public BannerStyle? Style;
        public bool IsShown;
        public required string PlacementName;
    }
}
