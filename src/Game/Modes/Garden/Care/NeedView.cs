using static TobHelper.LocalizationKey;

namespace Sproutmere.Garden;

/// <summary>Tells how often a tool can still be used today. When nothing is left, an ad gives a further use, or a clock runs.</summary>
public sealed class NeedView : Component
{
    private const float RewardedRevealDuration = 0.22f;
    private const float RewardedHideDuration = 0.16f;

    private static readonly Color Empty = Color.Parse("#FF7359");

    private readonly Label _capacityText = Ui.Label("");
    private readonly Label _adText = Ui.Label("", 44);
    private readonly RemainingTimeLabel _countdown = Ui.Countdown(46);
    private PlantNeedType _needType;
    private RewardedAdButton _adButton;
    private SceneObject _adPlace;
    private NeedManager _needs;
    private NeedUsageState? _shown;
    private bool _isAdOffered;

    public static NeedView Template(PlantNeedType needType)
    {
        var view = new NeedView { _needType = needType };
        var sign = Ui.AdSign(84);
        view._adButton = Ui.AdButton(UnitOf(needType), sign, ButtonColor.Green, Ui.Row(12, sign, view._adText).At(16, 0, 16, 10))
            .SetSource($"{nameof(NeedView)}_{needType}");
        return Ui.Area(
            Ui.Pill(view._capacityText, 46).Width(120).CentreAt(0, 0),
            view._adPlace = Ui.Scaled(0.7f, view._adButton.Size(360, 144)).CentreAt(0, -100).Hidden(),
            view._countdown.CentreAt(0, -100).Hidden()).Size(0).Add(view);
    }

    /// <summary>What the ad for a further use is called in reports.</summary>
    public static string UnitOf(PlantNeedType needType) =>
        needType == PlantNeedType.Water ? RewardedAdUnits.WATER_MAIN : RewardedAdUnits.SPRAY_MAIN;

    public void Construct(NeedManager needs) => _needs = needs;

    protected override void OnCreated()
    {
        _adButton.SetPrecondition(() => _needs.GetRewardedBlockedReason(_needType)).SetOnResolved(OnAdSeen);
        _countdown.SetRemainingTimeFetcher(DateTimeUtilities.GetRemainingTimeToEndOfDay);
    }

    protected override void OnUpdate()
    {
        var state = _needs.GetUsageState(_needType);
        if (_shown == state)
            return;

        _shown = state;
        var isEmpty = state.TotalRemainingUses < 1;
        _capacityText.Text = $"{state.TotalRemainingUses}/{state.dailyLimit}";
        _capacityText.Style = _capacityText.Style with { Fill = isEmpty ? Empty : Color.White };
        _adText.Text = LocalizationService.Get(free_with_parameter, state.rewardedRemainingUses, state.rewardedDailyLimit);
        if (_isAdOffered != state.CanWatchRewardedToday)
            OfferAd(state.CanWatchRewardedToday);
        _countdown.Object.Active = isEmpty && !state.CanWatchRewardedToday;
    }

    private void OfferAd(bool isOffered)
    {
        _isAdOffered = isOffered;
        var button = _adButton.Transform;
        button.KillTweens();
        if (!isOffered)
        {
            button.ScaleTo(0, RewardedHideDuration).Ease(Ease.InQuad).Then(() => _adPlace.Active = false);
            return;
        }

        _adPlace.Active = true;
        button.LocalScale = Vector2.Zero;
        button.ScaleTo(1, RewardedRevealDuration).Ease(Ease.OutBack, 1.1f);
    }

    private void OnAdSeen(bool isEarned)
    {
        if (isEarned && !_needs.TryGrantRewardedUse(_needType))
            Toast.Show(_needs.GetRewardedBlockedReason(_needType)); // a new day has begun meanwhile
    }
}
