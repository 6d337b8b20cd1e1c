using Pelico.Sdk.MediationMax;
using Sproutmere.Engine;

namespace Pelico.Sdk.Ads.Local;

/// <summary>Strips at the edge of the screen, of which one can be seen at a time.</summary>
internal sealed class LocalBannerAds(LocalAdNetwork network, IAdScreen screen) : LocalAds(network), IMaxBannerAds
{
    private readonly Dictionary<string, Banner> _banners = [];

    public float ScreenDensity => 1;
    public int ScreenHeight => 1920;

    public void Create(string adUnitId, MaxAdViewPosition position)
    {
        _banners[adUnitId] = new() { Position = position };
        LoadSoon(adUnitId).Forget();
    }

    public void Show(string adUnitId)
    {
        var banner = _banners[adUnitId];
        var position = banner.Position == MaxAdViewPosition.TopCenter ? BannerPosition.Top : BannerPosition.Bottom;
        screen.ShowBanner(new(position, banner.Color), () => Click(adUnitId, banner.Placement));
    }

    public void Hide(string adUnitId) => screen.HideBanner();

    public void Destroy(string adUnitId)
    {
        if (_banners.Remove(adUnitId))
            screen.HideBanner();
    }

    public void SetBackgroundColor(string adUnitId, Color color) => _banners[adUnitId].Color = color;

    public void UpdatePosition(string adUnitId, MaxAdViewPosition position) => _banners[adUnitId].Position = position;

    public void SetPlacement(string adUnitId, string placement) => _banners[adUnitId].Placement = placement;

    public void SetCustomData(string adUnitId, string customData) { }

    public Box GetLayout(string adUnitId) => screen.Banner with { Y = ScreenHeight - screen.Banner.Top };

    private sealed class Banner
    {
        public MaxAdViewPosition Position;
        public Color Color;
        public string? Placement;
    }
}
