using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>The box with the free gift, or the time until the next one.</summary>
public sealed class DailyGiftRVFreeItem : Component
{
    private const float TakenAlpha = 0.5f;
    private const float HopHeight = 40;
    private const float HopSeconds = 0.4f;
    private const float SecondsBetweenHops = 3;

    private readonly Image _ground = Ui.Image("icons/rarity/square-uncommon");
    private readonly Image _box = Ui.Image("icons/gift");
    private readonly RewardCell _cell = Ui.RewardCell(150);
    private readonly RemainingTimeLabel _timerText = Ui.Countdown(50);
    private SceneObject _claimable;
    private SceneObject _claimed;
    private BaseButton _claimButton;
    private RewardManager _rewardManager;
    private DailyGiftsManager _manager;
    private bool _isReady;

    public static DailyGiftRVFreeItem Template() => Ui.View<DailyGiftRVFreeItem>(item => item._ground.Height(396).With(
        Ui.Area(Ui.Rays(1300, Color.White.WithAlpha(0.6f)).CentreAt(190, 180)).At(10, 10, 10, 20).Also(new Clip { Corner = 24 }),
        item._box.Size(270).CentreAt(180, 170),
        item._cell.At(left: 262, bottom: 40),
        item._claimable = Ui.Area(
            Ui.Label(free, 84).At(left: 0, top: 50, right: 0),
            (item._claimButton = Ui.Button(claim)).At(left: 20, right: 20, bottom: 56).Height(130)).At(450, 0, 30, 0),
        item._claimed = Ui.Column(20, Ui.Sentence(next_free_gift, 36).Width(320), item._timerText).At(right: 30)));

    public void Construct(RewardManager rewardManager, DailyGiftsManager manager) =>
        (_rewardManager, _manager) = (rewardManager, manager);

    public void UpdateView()
    {
        _isReady = _manager.HasFree;
        _rewardManager.Show(_cell, _manager.GetActiveRewards().freeReward);
        _ground.Picture = Art.Get(_isReady ? "icons/rarity/square-uncommon" : "ui/panel");
        _box.Alpha = _isReady ? 1 : TakenAlpha;
        _claimable.Active = _isReady;
        _claimed.Active = !_isReady;
        _timerText.SetRemainingTimeFetcher(() => (float)_manager.FreeRemainingTime.TotalSeconds);
    }

    protected override void OnCreated()
    {
        _claimButton.Clicked += _manager.ClaimFree;
        _timerText.OnFinish += _ => UpdateView();
    }

    protected override void OnEnabled() => Hop();

    private void Hop()
    {
        if (_isReady)
            _box.Transform.JumpTo(_box.Transform.Point, HopHeight, HopSeconds).Unscaled().WhileActive();
        this.After(SecondsBetweenHops, Hop).Unscaled().WhileActive();
    }
}
