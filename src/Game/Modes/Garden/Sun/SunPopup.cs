using static TobHelper.LocalizationKey;

namespace Sproutmere.Garden;

/// <summary>Offers sunshine for all plants: once a day for free, then for ads. The sun rises when the popup is gone.</summary>
public sealed class SunPopup : IPopup, IOnDemand
{
    private readonly RewardedAdButton _rewardedButton = Ui.AdButton(claim, RewardedAdUnits.SUN_MAIN, ButtonColor.Blue);
    private readonly BaseButton _chooseButton = Ui.Button(free, icon: "icons/garden/sun");
    private readonly RemainingTimeLabel _untilTomorrow = Ui.Countdown(50);
    private readonly Label _bonusPercentText = Ui.Label("", 84);
    private SunManager _sun;
    private SunUsageMode _chosen;

    public static SceneObject Template() => Ui.Popup<SunPopup>(popup =>
    [
        Ui.Title(garden_sun),
        Ui.Stage(440, Ui.Patch(Color.Parse("#9ADBFF")),
            Ui.Image("board/garden-sun").Size(336).Also(new UIBreathEffect()),
            popup._bonusPercentText.Turn(6).At(right: 14, bottom: 18)),
        Ui.Sentence(garden_sun_info, 36),
        Ui.Row(24, Align.Stretch, popup._rewardedButton.Grow(), popup._chooseButton.Grow()),
        Ui.Row(0, popup._untilTomorrow),
    ]);

    public void Construct(SunManager sun) => _sun = sun;

    protected override void OnInit()
    {
        _bonusPercentText.Style = _bonusPercentText.Style with { Fill = Color.Parse("#FFF07A") };
        _chooseButton.ClickSound = CloseButton.ClickSound = AudioType.TouchFieldGarden;
        _chooseButton.Clicked += () => Choose(SunUsageMode.Default);
        _rewardedButton.SetSource(nameof(SunPopup)).SetPrecondition(() => _sun.GetUseBlockedReason(SunUsageMode.Rewarded))
            .SetOnResolved(OnAdSeen);
        _untilTomorrow.SetRemainingTimeFetcher(DateTimeUtilities.GetRemainingTimeToEndOfDay);
        Object.Add(new NewDay(Refresh));
    }

    protected override void OnBeforeShow()
    {
        _chosen = SunUsageMode.None;
        Refresh();
    }

    private void Refresh()
    {
        var state = _sun.GetUsageState();
        _bonusPercentText.Text = Percent.Write(100 * _sun.RemainingTimeReducePercent, "+0");
        var isFree = state.RemainingUses > 0;
        (_chooseButton.Object.Active, _rewardedButton.Object.Active) = (isFree, !isFree);
        _rewardedButton.SetMaxUsage(state.RewardedDailyLimit).SetUsedCount(state.RewardedDailyLimit - state.RewardedRemainingUses)
            .SetGreyscale(state.RewardedRemainingUses < 1);
        _untilTomorrow.Object.Active = !isFree;
    }

    protected override void OnHide()
    {
        if (_chosen != SunUsageMode.None)
            _sun.TryStartSunBoost(_chosen);
    }

    private void Choose(SunUsageMode mode)
    {
        if (_sun.GetUseBlockedReason(mode) is { } reason)
        {
            Toast.Show(reason);
            return;
        }

        _chosen = mode;
        Hide();
    }

    private void OnAdSeen(bool isEarned)
    {
        if (isEarned)
            Choose(SunUsageMode.Rewarded);
    }
}
