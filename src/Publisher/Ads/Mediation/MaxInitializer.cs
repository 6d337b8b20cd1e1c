using Pelico.Sdk.Ads;
using Pelico.Sdk.Configuration;
using PelicoGames.PelicoNest;

namespace Pelico.Sdk.MediationMax;

/// <summary>Starts the mediation service, once for all kinds of ads.</summary>
internal sealed class MaxInitializer(IMaxSdk sdk, PelicoSdkAnalytics analytics, PrivacyService privacy)
{
    private bool _initializeCalledOnce;

    /// <summary>Only the first caller waits. There is no second try.</summary>
    public async Task Initialize()
    {
        if (_initializeCalledOnce)
            return;

        _initializeCalledOnce = true;
        BindUserConsent();
        string[] adUnitIds = [.. IdsOf<InterstitialWaterfallConfig>(), .. IdsOf<RewardedWaterfallConfig>(), .. IdsOf<BannerWaterfallConfig>()];
        sdk.SetExtraParameter("disable_b2b_ad_unit_ids", string.Join(',', adUnitIds));
        sdk.SetUserId(analytics.UserId);

        var initialized = new TaskCompletionSource();
        sdk.OnSdkInitializedEvent += () => initialized.TrySetResult();
        sdk.InitializeSdk(adUnitIds);
        await initialized.Task;
    }

    private void BindUserConsent()
    {
        privacy.ConsentStatusChanged += Apply;
        Apply(ConsentKind.AdsTailoring, privacy.GetConsentStatus(ConsentKind.AdsTailoring));
    }

    // Whoever was never asked counts as one who agrees.
    private void Apply(ConsentKind kind, ConsentStatus status)
    {
        if (kind == ConsentKind.AdsTailoring)
            sdk.SetHasUserConsent(status is ConsentStatus.Granted or ConsentStatus.NotDetermined);
    }

    private static IEnumerable<string> IdsOf<T>() where T : WaterfallConfig, new() => Config.Read<T>().Ads.Select(ad => ad.AdUnitId);
}
