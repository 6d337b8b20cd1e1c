using Pelico.Sdk.MediationMax;
using Sproutmere.Engine;

namespace Pelico.Sdk.Ads.Local;

internal sealed class LocalFullScreenAds(LocalAdNetwork network, IAdScreen screen, AdType type) : LocalAds(network), IMaxFullScreenAds
{
    private readonly LocalAdNetwork _network = network;

    public event Action<string, MaxAdInfo>? OnAdDisplayedEvent;
    public event Action<string, MaxErrorInfo, MaxAdInfo>? OnAdDisplayFailedEvent;
    public event Action<string, MaxAdInfo>? OnAdHiddenEvent;
    public event Action<string, MaxAdInfo>? OnAdRevenuePaidEvent;
    public event Action<string, MaxReward, MaxAdInfo>? OnAdReceivedRewardEvent;

    public void Load(string adUnitId) => LoadSoon(adUnitId).Forget();

    public bool IsReady(string adUnitId) => Ready.Contains(adUnitId);

    public void Show(string adUnitId, string placement, string customData) => ShowSoon(adUnitId, placement).Forget();

    private async Task ShowSoon(string adUnitId, string placement)
    {
        Ready.Remove(adUnitId);
        var ad = Describe(adUnitId, placement);
        var conduct = await _network.Decide(settings => settings.Shows, seconds: 0);
        if (conduct == Conduct.Refuses || !screen.IsOpen)
        {
            End(ad, AdOutcome.Failed);
            return;
        }

        if (conduct == Conduct.Lies)
        {
            Begin(ad);
            End(ad, AdOutcome.Rewarded);
            Begin(ad);
            End(ad, AdOutcome.Rewarded);
            return;
        }

        Begin(ad);
        End(ad, await screen.Show(type, new(adUnitId, placement), () => Click(adUnitId, placement)));
    }

    private void Begin(MaxAdInfo ad)
    {
        OnAdDisplayedEvent?.Invoke(ad.AdUnitIdentifier, ad);
        OnAdRevenuePaidEvent?.Invoke(ad.AdUnitIdentifier, ad);
    }

    private void End(MaxAdInfo ad, AdOutcome outcome)
    {
        if (outcome == AdOutcome.Failed)
        {
            OnAdDisplayFailedEvent?.Invoke(ad.AdUnitIdentifier, new(-1, "The ad can't be shown.", ad.WaterfallInfo), ad);
            return;
        }

        if (outcome == AdOutcome.Rewarded)
            OnAdReceivedRewardEvent?.Invoke(ad.AdUnitIdentifier, new("Reward", 1), ad);
        OnAdHiddenEvent?.Invoke(ad.AdUnitIdentifier, ad);
    }
}
