using Pelico.Sdk.Configuration;
using Sproutmere.Engine;

namespace Pelico.Sdk.Ads.Dummy;

/// <summary>Stands in for banners: one at a time, whatever the ad unit.</summary>
public sealed class DummyBannerAdProvider(GameLoop loop, IAdScreen screen) : IBannerAdProvider
{
    private AdInfo? _ad;
    private BannerStyle? _currentStyle;
    private bool _isShown;

    public event Action<AdInfo>? AdClicked;

    public Task InitializeAsync() => Task.CompletedTask;

    public async Task<bool> LoadAdAsync(string adUnitId, string placementName, BannerStyle style)
    {
        if (!await DummyAdProvider.Load(loop, screen, adUnitId, $"{AdType.Banner}", Config.Read<DummyAdsConfig>().BannerLoadDurationInSeconds))
            return false;

        (_ad, _currentStyle) = (new(adUnitId, placementName), style);
        return true;
    }

    public bool CanShowAd(string adUnitId) => _ad != null;

    public void ShowAd(string adUnitId)
    {
        if (_ad is not { } ad)
            return;

        _isShown = true;
        screen.ShowBanner(_currentStyle!, () => AdClicked?.Invoke(ad));
    }

    public void HideAd(string adUnitId)
    {
        _isShown = false;
        screen.HideBanner();
    }

    public void DestroyAd(string adUnitId)
    {
        HideAd(adUnitId);
        _ad = null;
    }

    public BannerStyle? GetAdStyle(string adUnitId) => _currentStyle;

    public void SetAdStyle(string adUnitId, BannerStyle style)
    {
        _currentStyle = style;
        if (_isShown)
            ShowAd(adUnitId);
    }

    public Box GetAdRect(string adUnitId) => screen.Banner;
}
