using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>
/// Shows the next steps of a trail beside its path; the lowest is the one to be taken. Each trail has a class of its own, which
/// names it.
/// </summary>
public abstract class TrailPopup : StepsPopup
{
    private const float RoadScale = 1.7f;
    private const float RoadLength = 892 * RoadScale; // of a picture
    private const int StepsPerRoad = 5;
    private const float HopHeight = 90;
    private const float PathWidth = 808;
    private const float PathHeight = 1030;

    private readonly Label _progressText = Ui.Label("", 44);
    private readonly RemainingTimeLabel _remainingTime = Ui.Countdown(50);
    private readonly Image _chest = Ui.Image("icons/chest-gold");
    private readonly Image _lock = Ui.Image("icons/lock");
    private readonly Row _prizes = Ui.Row(14);
    private readonly PointerArea _prizeArea = new();
    private BarFill _progress;
    private SceneObject _prize;
    private SceneObject _road;
    private Rig _walker;
    private RewardManager _rewardManager;

    protected override IReadOnlyList<Vector2> Places { get; } = [new(258, 860), new(610, 610), new(232, 376), new(610, 146), new(232, -140)];

    /// <param name="walker">Who walks the trail.</param>
    protected static SceneObject Template<T>(LocalizationKey title, string walker) where T : TrailPopup, new() => Ui.Popup<T>(popup =>
    [
        Ui.Title(title),
        popup._prize = Ui.Image("ui/panel-inset").With(
            popup._chest.Size(170).CentreAt(100, 102),
            popup._lock.Size(66).CentreAt(168, 160),
            Ui.Words(grand_prize, 36).At(left: 206, top: 14),
            popup._prizes.At(left: 206, bottom: 16),
            popup._remainingTime.At(right: 16, top: 14)).Height(206).Also(popup._prizeArea),
        popup._progress = Ui.Bar("green", 56, popup._progressText),
        popup.Ground = Ui.Area(
            popup._road = Ui.Area(),
            popup._walker = Ui.Figure(walker, 230).Also(new Animator { IsUnscaled = true }).CentreAt(590, 1000))
            .Also(new Clip { Corner = 24 }).Height(PathHeight),
    ]);

    public void Construct(RewardManager rewardManager) => _rewardManager = rewardManager;

    protected override void OnInit()
    {
        // The pictures of the map fit above each other. Each covers the lower edge of the next one.
        for (var i = 2; i >= 0; i--)
        {
            var road = Ui.Image("board/map-meadow-5");
            var size = road.Picture.Size * RoadScale;
            _road.With(road.Size(size.X, size.Y).CentreAt(PathWidth / 2, size.Y / 2 - i * RoadLength));
        }

        foreach (var reward in Trail.GrandPrizeRewards)
        {
            var cell = Ui.RewardCell(120);
            _prizes.With(cell);
            _rewardManager.Show(cell, reward);
        }

        _prize.Active = Trail.GrandPrizeRewards.Count > 0;
        _prizeArea.Clicked += ClaimPrize;
    }

    protected override void OnBeforeShow()
    {
        base.OnBeforeShow();
        ShowWay(Trail.ClaimedCount);
    }

    protected override StepView CreateStep() => TrailStepView.Template();

    protected override void ShowProgress()
    {
        var (claimed, total) = (Trail.ClaimedCount, Trail.Steps.Count);
        _progress.SetFill(claimed / (float)total, animate: false);
        _progressText.Text = LocalizationService.Get(progress_with_number, Math.Min(claimed + 1, total), total);
        _remainingTime.SetRemainingTimeFetcher(() => Trail.RemainingSeconds);
        _remainingTime.Object.Active = Trail.RemainingSeconds > 0;
        _lock.Object.Active = !Trail.IsCompleted;
        if (Trail.IsGrandPrizeReady)
            _chest.Transform.DOBreath(0.1f, 0.4f).Unscaled();
    }

    // The steps come down to the walker.
    protected override Task Follow(float seconds)
    {
        _walker.Transform.JumpTo(_walker.Transform.Point, HopHeight, MoveDuration).Unscaled();
        return this.Animate(Trail.ClaimedCount - 1, Trail.ClaimedCount, seconds, ShowWay).Ease(Ease.OutCubic).Unscaled().Task;
    }

    /// <param name="steps">How far the player has come.</param>
    private void ShowWay(float steps) =>
        _road.Transform.LocalPoint = new(0, -steps % (2 * StepsPerRoad) / StepsPerRoad * RoadLength);

    private void ClaimPrize()
    {
        if (Trail.IsGrandPrizeReady)
            Trail.ClaimGrandPrize();
        else
            Toast.Show(LocalizationService.Get(Trail.IsGrandPrizeClaimed ? grand_prize_claimed : grand_prize_locked));
    }
}
