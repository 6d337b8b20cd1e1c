using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>The rewards of all days, and two ways to take that of today.</summary>
public sealed class DailyRewardsPopupView : IPopup, IOnDemand
{
    private const int TilesPerRow = 3;
    private const float SecondsBetweenTiles = 0.04f;

    private readonly Column _calendar = Ui.Column(28, Align.Stretch);
    private readonly List<DailyRewardsItemView> _tiles = [];
    private BaseButton _claimButton;
    private RewardedAdButton _claim2XButton;
    private DailyRewardsManager _manager;
    private Advertisement _advertisement;
    private Task _claim = Task.CompletedTask;
    private (int Day, bool IsReady) _shown;

    protected override string ScreenName => "daily_rewards";

    public static SceneObject Template() => Ui.Popup<DailyRewardsPopupView>(popup =>
    [
        Ui.Title(daily_rewards_title),
        popup._calendar,
        Ui.Row(24, Align.Stretch,
            (popup._claimButton = Ui.Button(claim)).Grow(),
            (popup._claim2XButton = Ui.AdButton(double_reward, RewardedAdUnits.DAILY_REWARD_DOUBLE, ButtonColor.Blue)).Grow()).Height(144),
    ]);

    public void Construct(DailyRewardsManager manager, Advertisement advertisement) => (_manager, _advertisement) = (manager, advertisement);

    protected override void OnInit()
    {
        _claimButton.Clicked += Claim;
        _claim2XButton.SetSource("DailyRewards").SetOnResolved(isSeen =>
        {
            if (isSeen)
                _claim = _manager.Claim(isDoubled: true);
        });

        foreach (var (i, reward) in _manager.Rewards.Index())
            _tiles.Add(DailyRewardsItemView.Template(i + 1, reward, isLast: i == _manager.Rewards.Count - 1));
        foreach (var row in _tiles.Chunk(TilesPerRow))
            _calendar.With(Ui.Row(28, Align.Stretch, [.. row.Select(tile => tile.Object)]));
    }

    protected override void OnBeforeShow()
    {
        UpdateView();
        foreach (var (i, tile) in _tiles.Index())
            tile.PopUp(i * SecondsBetweenTiles);
    }

    // The reward may become ready while the player looks.
    protected override void OnUpdate()
    {
        var (day, isReady) = _shown;
        if ((day, isReady) == (_manager.CurrentDay, _manager.IsRewardReady))
            return;

        UpdateView();
        if (_manager.CurrentDay == day + 1)
            _tiles[day - 1].Stamp();
    }

    private void UpdateView()
    {
        _shown = (_manager.CurrentDay, _manager.IsRewardReady);
        _claimButton.IsGrey = !_shown.IsReady;
        _claim2XButton.Object.Active = _advertisement.MayOfferUnasked;
        _claim2XButton.Interactable = _shown.IsReady;
        _claim2XButton.SetGreyscale(!_shown.IsReady);
        foreach (var tile in _tiles)
            tile.UpdateView();
    }

    private void Claim()
    {
        if (_manager.IsRewardReady)
            _claim = _manager.Claim(isDoubled: false);
        else if (_claim.IsCompleted) // it may be the second half of a double click
            Toast.Show(LocalizationService.Get(rewards_not_ready));
    }
}
