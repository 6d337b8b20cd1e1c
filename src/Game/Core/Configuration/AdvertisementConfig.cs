using Pelico.Sdk.Configuration;
using TobHelper;

[Config("advertisement")]
public sealed class AdvertisementConfig
{
    [LiveOpsValue("interstitial_show_after_win_only")] public bool interstitialShowAfterWinOnly;
    [LiveOpsValue("disable_interstitial_after_iap")] public bool disableInterstitialAfterIap;
    [LiveOpsValue("interstitial_trigger_before_level_enable")] public bool interstitialTriggerBeforeLevelEnable;
    [LiveOpsValue("interstitial_first_shown_level")] public int interstitialFirstShownLevel;
    [LiveOpsValue("no_ads_popup_first_shown_after_is_x")] public int noAdsPopupFirstShownAfterIsX;
    [LiveOpsValue("no_ads_popup_cd")] public int noAdsPopupCd;
    [LiveOpsValue("interstitial_during_level_enable")] public bool interstitialDuringLevelEnable;
    [LiveOpsValue("interstitial_during_level_start_after_x_roguelike_choice")]
    public int interstitialDuringLevelStartAfterXRoguelikeChoice;
}

/// <summary>When ads come between levels, and when the popup offers a game without them.</summary>
public sealed class AdvertisementConfigProvider() : ConfigProvider<AdvertisementConfig>(new()
{
    interstitialDuringLevelStartAfterXRoguelikeChoice = 2,
})
{
    public bool InterstitialShowAfterWinOnly => Values.interstitialShowAfterWinOnly;
    public bool DisableInterstitialAfterIap => Values.disableInterstitialAfterIap;
    public bool InterstitialTriggerBeforeLevelEnable => Values.interstitialTriggerBeforeLevelEnable;
    public int InterstitialFirstShownLevel => Values.interstitialFirstShownLevel;

    /// <summary>Ads before the popup comes for the first time; 0 for never.</summary>
    public int NoAdsPopupFirstShownAfterIsX => Values.noAdsPopupFirstShownAfterIsX;

    /// <summary>Ads between two of these popups.</summary>
    public int NoAdsPopupCd => Values.noAdsPopupCd;
    public bool InterstitialDuringLevelEnable => Values.interstitialDuringLevelEnable;

    /// <summary>Perks chosen in a level before an ad may interrupt it.</summary>
    public int InterstitialDuringLevelStartAfterXRoguelikeChoice => Values.interstitialDuringLevelStartAfterXRoguelikeChoice;
}
