using Pelico.Sdk.Ads;

namespace Sproutmere;

/// <summary>Shows what stands in for ads, in front of everything.</summary>
public sealed class AdScreen : IAdScreen
{
    public bool IsOpen { get; set; }
    public bool IsTaken { get; private set; }

    public async Task<AdOutcome> Show(AdType type, AdInfo ad, Action onClicked)
    {
        if (!IsOpen || IsTaken)
            return AdOutcome.Failed;

        IsTaken = true;
        try
        {
            return await (type == AdType.RewardedVideo
                ? DummyAd.Watch<DummyRewardedAd>(ad, onClicked)
                : DummyAd.Watch<DummyInterstitialAd>(ad, onClicked));
        }
        finally
        {
            IsTaken = false;
        }
    }

    public Task<bool> AskForLoad(string adUnitId, float seconds) => AdLoadPrompt.Run(adUnitId, seconds);
}
