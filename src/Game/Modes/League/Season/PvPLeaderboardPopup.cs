using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>The ranking of the season: how long it lasts, what the best get, and where the player stands.</summary>
public sealed class PvPLeaderboardPopup : IPopup, IOnDemand
{
    private Label _seasonText;
    private RemainingTimeLabel _timeText;
    private Row _firstGroupRewards;
    private Row _secondGroupRewards;
    private PvPLeaderboardContentView _contentView;
    private SceneObject _rewardClaimArea;
    private Label _rewardClaimRank;
    private BaseButton _rewardClaimButton;

    private PvPLeaderboardManager _season;
    private RewardManager _rewardManager;

    public static SceneObject Template() => Ui.Popup<PvPLeaderboardPopup>(popup =>
    [
        Ui.Title(leaderboard),
        Ui.Row(14,
            Ui.TextRow(0, popup._seasonText = Ui.Words("", 48)), Ui.InfoButton(leaderboard, season_cups_info),
            Ui.Space(), popup._timeText = Ui.Countdown(56)).Height(60),
        Ui.Row(20,
            RewardGroup("1-3", popup._firstGroupRewards = Ui.Row(14)),
            RewardGroup("4-10", popup._secondGroupRewards = Ui.Row(14))),
        (popup._contentView = PvPLeaderboardContentView.Template()).Height(1290),
        popup._rewardClaimArea = Ui.TextRow(28,
                Ui.Image("icons/trophy").Size(130),
                (popup._rewardClaimRank = Ui.Words("", 42)).Grow(),
                (popup._rewardClaimButton = Ui.Button(claim)).Size(312, 128))
            .On("ui/panel", new(24, 16, 24, 24)).Height(196).At(left: 40, right: 40, bottom: 42).Free().Solid().Object,
    ], top: 189, width: 1000);

    public void Construct(PvPLeaderboardManager season, RewardManager rewardManager) => (_season, _rewardManager) = (season, rewardManager);

    protected override void OnInit()
    {
        _rewardManager.Show(_firstGroupRewards, _season.Rules.firstGroupRewards, 100);
        _rewardManager.Show(_secondGroupRewards, _season.Rules.secondGroupRewards, 100);
        _timeText.SetRemainingTimeFetcher(() => (float)_season.RemainingTime.TotalSeconds);
        _timeText.OnFinish += _ => ShowSeason();
        _rewardClaimButton.Clicked += () => Claim().Forget();
    }

    protected override void OnBeforeShow() => ShowSeason();

    private static SceneObject RewardGroup(string places, Row rewards) => Ui.Row(0,
            Ui.Column(0, Ui.Image("icons/trophy").Size(74), Ui.Sentence(places, 34)).Width(110),
            Ui.Space(),
            rewards)
        .On("ui/panel-inset", new(10, 8, 18, 8)).Height(130).Grow().Object;

    private void ShowSeason()
    {
        _season.LeaveFinishedSeason();
        _seasonText.Text = LocalizationService.Get(season_with_number, _season.SeasonCount);
        _timeText.SetRemainingTime((float)_season.RemainingTime.TotalSeconds);
        _timeText.Object.Active = !_season.IsSeasonFinished; // the next one waits until the player has taken his reward
        _rewardClaimArea.Active = _season.IsSeasonClaimPending;
        _rewardClaimRank.Text = LocalizationService.Get(rank_with_parameter, $"<color=#C9650F>{_season.PlayerRank}</color>");
        _contentView.LoadLeaderboardProfiles();
    }

    private async Task Claim()
    {
        _rewardClaimArea.Active = false;
        await _season.ClaimReward();
        ShowSeason();
    }
}
