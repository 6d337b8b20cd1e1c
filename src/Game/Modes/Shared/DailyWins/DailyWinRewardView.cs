using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>What the wins of today bring, one after another. When all is claimed, it tells how long the next track takes to come.</summary>
/// <typeparam name="T">The track of a mode.</typeparam>
public sealed class DailyWinRewardView<T> : Component where T : DailyWinTrack
{
    private const float CellSize = 126;

    private readonly List<RewardCell> _cells = [];
    private readonly List<Image> _arrows = [];
    private Row _track;
    private BaseButton _claimButton;
    private RemainingTimeLabel _timeText;

    private T _manager;
    private RewardManager _rewardManager;

    /// <summary>Whether the player may claim now.</summary>
    public bool CanClaim
    {
        get => _claimButton.Interactable;
        set => _claimButton.IsGrey = !(_claimButton.Interactable = value);
    }

    public static DailyWinRewardView<T> Template() => Ui.View<DailyWinRewardView<T>>(view => Ui.Image("ui/panel").Size(1024, 250).With(
        Ui.Words(daily_wins, 40).At(left: 36, top: 18),
        (view._track = Ui.Row(0)).At(left: 30, right: 30, top: 104),
        (view._claimButton = Ui.Button(Ui.Label(claim, 42))).Size(240, 82).At(right: 28, top: 14),
        (view._timeText = Ui.Countdown(56)).At(right: 34, top: 24)).Object);

    public void Construct(T manager, RewardManager rewardManager) => (_manager, _rewardManager) = (manager, rewardManager);

    public void Refresh()
    {
        foreach (var (index, cell) in _cells.Index())
            cell.State = _manager.GetState(index);
        foreach (var (index, arrow) in _arrows.Index())
            arrow.Picture = Art.Get(_manager.GetState(index) == RewardState.ToCome ? "icons/arrow-track-white" : "icons/arrow-track-green");
        _claimButton.Object.Active = _manager.HasClaimable;
        _timeText.Object.Active = _manager.IsAllClaimed;
    }

    protected override void OnCreated()
    {
        foreach (var reward in _manager.Rewards)
        {
            if (_cells.Count > 0)
            {
                _arrows.Add(Ui.Image("icons/arrow-track-white").Size(46));
                _track.With(Ui.Space(), _arrows[^1], Ui.Space());
            }

            var cell = Ui.RewardCell(CellSize);
            _track.With(cell);
            _rewardManager.Show(cell, reward);
            cell.Amount.Object.Active &= _manager.ShowsAmount(_cells.Count);
            _cells.Add(cell);
        }

        _claimButton.Clicked += Claim;
        _timeText.IsLong = true;
        _timeText.SetRemainingTimeFetcher(() => _manager.RemainingTime);
    }

    protected override void OnEnabled() => Refresh();

    protected override void OnUpdate()
    {
        if (Loop.Clock.IsNewSecond)
            Refresh(); // the track may have begun anew
    }

    private void Claim()
    {
        _manager.Claim().Forget();
        Refresh(); // at once, so that nobody claims twice
    }
}
