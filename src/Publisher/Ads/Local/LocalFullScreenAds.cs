using Pelico.Sdk.MediationMax;
using Sproutmere.Engine;

namespace Pelico.Sdk.Ads.Local;

internal sealed class LocalFullScreenAds(LocalAdNetwork network, IAdScreen screen, AdType type) : LocalAds(network), IMaxFullScreenAds
{
    private readonly LocalAdNetwork _network = network;

    public event Action<string, MaxAdInfo> OnAdDisplayedEvent;
    public event Action<string, MaxErrorInfo, MaxAdInfo> OnAdDisplayFailedEvent;
    public event Action<string, MaxAdInfo> OnAdHiddenEvent;
    public event Action<string, MaxAdInfo> OnAdRevenuePaidEvent;
    public event Action<string, MaxReward, MaxAdInfo> OnAdReceivedRewardEvent;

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
            OnAdDisplayFailedEvent?.Invoke(adUnitId, new(-1, "The ad can't be shown.", ad.WaterfallInfo), ad);
            return;
        }

        for (var i = 0; i < (conduct == Conduct.Lies ? 2 : 1); i++)
        {
            OnAdDisplayedEvent?.Invoke(adUnitId, ad);
            OnAdRevenuePaidEvent?.Invoke(adUnitId, ad);
            var outcome = conduct == Conduct.Lies
                ? AdOutcome.Rewarded
                : await screen.Show(type, new(adUnitId, placement), () => Click(adUnitId, placement));
            if (outcome == AdOutcome.Rewarded)
                OnAdReceivedRewardEvent?.Invoke(adUnitId, new("Reward", 1), ad);
            OnAdHiddenEvent?.Invoke(adUnitId, ad);
        }
    }
}
