using Pelico.Sdk.MediationMax;
using Sproutmere.Engine;

namespace Pelico.Sdk.Ads.Local;

/// <summary>Banners that are loaded like all ads, and have their place on the screen but no picture.</summary>
internal sealed class LocalBannerAds(LocalAdNetwork network) : LocalAds(network), IMaxBannerAds
{
    private static readonly Box Layout = new(0, 590, 360, 50);

    public float ScreenDensity => 3;
    public int ScreenHeight => 1920;

    public void Create(string adUnitId, MaxAdViewPosition position) => LoadSoon(adUnitId).Forget();

    public void Show(string adUnitId) { }

    public void Hide(string adUnitId) { }

    public void Destroy(string adUnitId) => Ready.Remove(adUnitId);

    public void SetBackgroundColor(string adUnitId, Color color) { }

    public void UpdatePosition(string adUnitId, MaxAdViewPosition position) { }

    public void SetPlacement(string adUnitId, string placement) { }

    public void SetCustomData(string adUnitId, string customData) { }

    public Box GetLayout(string adUnitId) => Ready.Contains(adUnitId) ? Layout : default;
}
