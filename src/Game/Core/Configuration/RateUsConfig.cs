using Pelico.Sdk.Configuration;
using TobHelper;

[Config("rate_us")]
public sealed class RateUsConfig
{
    [LiveOpsValue("rating_popup_enabled")] public bool ratingPopupEnabled;
    [LiveOpsValue("rating_popup_first_level_appearance")] public int ratingPopupFirstLevelAppearance;
}

/// <summary>When the game asks the player for a rating.</summary>
public sealed class RateUsConfigProvider() : ConfigProvider<RateUsConfig>(new())
{
    public bool RatingPopupEnabled => Values.ratingPopupEnabled;
    public int RatingPopupFirstLevelAppearance => Values.ratingPopupFirstLevelAppearance;
}
