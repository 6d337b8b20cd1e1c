using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>The free gift, and those for an ad, which are taken from left to right.</summary>
public sealed class DailyGiftRVPopup : IPopup, IOnDemand
{
    private const float ItemStep = 208;
    private const float FillSeconds = 0.4f;

    // The bar lies behind the gifts: it ends behind the next one.
    private static readonly float[] ProgressFillAmounts = [0, 0.3f, 0.59f, 0.882f, 1];

    private readonly RemainingTimeLabel _timerText = Ui.Countdown();
    private readonly DailyGiftRVFreeItem _freeItem = DailyGiftRVFreeItem.Template();
    private readonly DailyGiftRVItem[] _items =
        [.. Enumerable.Range(0, DailyGiftsManager.REWARD_COUNT).Select(DailyGiftRVItem.Template)];
    private BarFill _progressFill;
    private DailyGiftsManager _manager;
    private float _shownFill;

    protected override string ScreenName => "daily_gifts";

    public static SceneObject Template() => Ui.Popup<DailyGiftRVPopup>(popup =>
    [
        Ui.Title(daily_gifts_title),
        Ui.Row(0, popup._timerText),
        popup._freeItem,
        Ui.Area(
            (popup._progressFill = Ui.Bar("gold", 54)).At(left: 85, top: 92, right: 20),
            Ui.Area([.. popup._items.Select((item, i) => item.At(left: i * ItemStep, top: 30).Object)])).Height(350),
    ]);

    public void Construct(DailyGiftsManager manager, SignalBus signalBus)
    {
        _manager = manager;
        signalBus.Subscribe<DailyGiftChangedSignal>(_ => UpdateView());
    }

    protected override void OnInit()
    {
        _timerText.IsReset = true;
        _timerText.SetRemainingTimeFetcher(() => (float)_manager.RemainingTime.TotalSeconds);
    }

    protected override void OnBeforeShow()
    {
        ShowFill(ProgressFillAmounts[_manager.CurrentIndex]);
        UpdateView();
    }

    private void UpdateView()
    {
        if (IsActive)
            _manager.LockActiveRewards();
        _freeItem.UpdateView();
        var (rewards, next) = (_manager.GetActiveRewards().rewards, _manager.CurrentIndex);
        foreach (var (i, item) in _items.Index())
            item.Show(rewards[i], i < next ? RewardState.Claimed : i == next ? RewardState.Ready : RewardState.ToCome);
        this.Animate(_shownFill, ProgressFillAmounts[next], FillSeconds, ShowFill).Unscaled();
        _timerText.SetRemainingTimeFetcher(() => (float)_manager.RemainingTime.TotalSeconds);
    }

    private void ShowFill(float amount) => _progressFill.SetFill(_shownFill = amount, animate: false);
}
