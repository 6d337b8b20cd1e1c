using Pelico.Sdk.Configuration;
using Sproutmere.Engine;

namespace Pelico.Sdk.Ads.Dummy;

/// <summary>Stands in for banners: one at a time, whatever the ad unit.</summary>
public sealed class DummyBannerAdProvider(GameLoop loop, IAdScreen screen) : IBannerAdProvider
{
    private BannerStyle _currentStyle; // null without a banner
    private bool _isShown;

    public event Action<AdInfo> AdClicked;

    public Task InitializeAsync() => Task.CompletedTask;

    public async Task<bool> LoadAdAsync(string adUnitId, string placementName, BannerStyle style)
    {
        if (!await DummyAdProvider.Load(loop, screen, adUnitId, Config.Read<DummyAdsConfig>().BannerLoadDurationInSeconds))
            return false;

        _currentStyle = style;
        return true;
    }

    public bool CanShowAd(string adUnitId) => _currentStyle != null;

    public void ShowAd(string adUnitId)
    {
        if (_currentStyle == null)
            return;

        _isShown = true;
        screen.ShowBanner(_currentStyle, () => AdClicked?.Invoke(new(adUnitId)));
    }

    public void HideAd(string adUnitId)
    {
        _isShown = false;
        screen.HideBanner();
    }

    public void DestroyAd(string adUnitId)
    {
        HideAd(adUnitId);
        _currentStyle = null;
    }

    public BannerStyle GetAdStyle(string adUnitId) => _currentStyle;

    public void SetAdStyle(string adUnitId, BannerStyle style)
    {
        _currentStyle = style;
        if (_isShown)
            ShowAd(adUnitId);
    }

    public Box GetAdRect(string adUnitId) => screen.Banner;
}
