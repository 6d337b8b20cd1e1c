using System.Diagnostics.CodeAnalysis;
using Pelico.Sdk.Configuration;
using Sproutmere.Engine;

namespace Pelico.Sdk.Ads;

/// <summary>The strip at the upper edge of the screen: loaded ahead, if the configuration names one, and hidden until it is wanted.</summary>
public sealed class BannerAds(GameLoop loop)
{
    private const string Placement = "banner";

    private static readonly BannerStyle Style = new(BannerPosition.Top, Color.Parse("#3C2133"));

    private IBannerAdProvider? _provider;
    private string? _adUnit;

    [MemberNotNullWhen(true, nameof(_provider), nameof(_adUnit))]
    public bool IsAdAvailable => _adUnit != null && _provider!.CanShowAd(_adUnit);

    /// <summary>What it takes of the screen, in pixels.</summary>
    public Box Space => IsAdAvailable ? _provider.GetAdRect(_adUnit) : default;

    public void Show()
    {
        if (IsAdAvailable)
            _provider.ShowAd(_adUnit);
    }

    public void Hide()
    {
        if (IsAdAvailable)
            _provider.HideAd(_adUnit);
    }

    internal async Task Initialize(IBannerAdProvider? provider)
    {
        _provider = provider;
        if (provider == null)
            return;

        await provider.InitializeAsync();
        var adUnits = Config.Read<BannerWaterfallConfig>().Ads.ConvertAll(ad => ad.AdUnitId);
        while (adUnits.Count > 0)
        {
            foreach (var adUnit in adUnits)
            {
                if (await provider.LoadAdAsync(adUnit, Placement, Style))
                {
                    _adUnit = adUnit;
                    return;
                }

                provider.DestroyAd(adUnit);
            }

            await loop.Waits.UnscaledSeconds(Config.Read<AdPolicyConfig>().SecondsBetweenFailedLoads);
        }
    }
}
