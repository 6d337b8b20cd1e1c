using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>
/// Shows the next steps of a trail beside its path; the lowest is the one to be taken. Each trail has a class of its own, which
/// names it.
/// </summary>
public abstract class TrailPopup : StepsPopup
{
    private const float RoadScale = 1.7f;
    private const float RoadLength = 900 * RoadScale; // of a picture
    private const int StepsPerRoad = 5;
    private const float HopHeight = 90;
    private const float PathWidth = 826;
    private const float TreePlace = 746;
    private const float PathHeight = 1060;

    private readonly Label _progressText = Ui.Label("", 44);
    private readonly Label _prizeText = Ui.Words("", 36);
    private readonly Image _chest = Ui.Image("icons/chest-gold");
    private readonly UIBreathEffect _chestBreath = new() { Enabled = false };
    private readonly Image _lock = Ui.Image("icons/lock");
    private readonly Row _prizes = Ui.Row(14);
    private readonly PointerArea _prizeArea = new();
    private BarFill _progress;
    private SceneObject _offerTime;
    private SceneObject _prize;
    private SceneObject _road;
    private Rig _walker;
    private RewardManager _rewardManager;

    protected override IReadOnlyList<Vector2> Places { get; } = [new(240, 874), new(606, 616), new(222, 380), new(606, 144), new(222, -140)];

    /// <param name="color">Of the title.</param>
    /// <param name="world">Through which the path leads.</param>
    /// <param name="tree">Stands beside it.</param>
    /// <param name="walker">Who walks there.</param>
    protected static SceneObject Template<T>(string color, string world, string tree, string walker)
        where T : TrailPopup, new() => Ui.Popup<T>(popup =>
    [
        Ui.Title(popup.Title, color),
        popup._offerTime = Ui.OfferTime(popup.RemainingTime),
        popup._prize = Ui.Image("ui/panel-inset").With(
            popup._chest.Size(170).CentreAt(100, 102).Also(popup._chestBreath),
            popup._lock.Size(66).CentreAt(168, 160),
            popup._prizeText.At(left: 206, top: 14),
            popup._prizes.At(left: 206, bottom: 16)).Height(206).Also(popup._prizeArea),
        popup._progress = Ui.Bar("green", 56, popup._progressText),
        Ui.Area(Ui.Framed(popup.Ground = Ui.Area(
                popup._road = Road(world, tree),
                popup._walker = Ui.Figure(walker, 220).Also(new Animator { IsUnscaled = true }).CentreAt(570, 996))
            .Also(new Clip { Corner = 24 })).At(-20, 0, -20, 0)).Height(PathHeight),
    ]);

    public void Construct(RewardManager rewardManager) => _rewardManager = rewardManager;

    protected override void OnInit()
    {
        _progress.Object.Active = Trail.ShowProgressBar;
        foreach (var reward in Trail.GrandPrizeRewards)
        {
            var cell = Ui.RewardCell(120);
            _prizes.With(cell);
            _rewardManager.Show(cell, reward);
        }

        _prize.Active = Trail.GrandPrizeRewards.Count > 0;
        _offerTime.Active = !_prize.Active;
        if (_prize.Active)
            _prize.With(RemainingTime.At(right: 16, top: 14));
        _prizeArea.Clicked += ClaimPrize;
    }

    protected override void OnBeforeShow()
    {
        base.OnBeforeShow();
        _prizeText.Text = LocalizationService.Get(Trail.Resources.grandPrizeText);
        ShowWay(Trail.ClaimedCount);
    }

    protected override StepView CreateStep() => TrailStepView.Template();

    protected override void ShowProgress()
    {
        var (claimed, total) = (Trail.ClaimedCount, Trail.Steps.Count);
        _progress.GrowTo(claimed / (float)total);
        _progressText.Text = LocalizationService.Get(Trail.Resources.stepProgressText, Math.Min(claimed + 1, total), total);
        _lock.Object.Active = !Trail.IsCompleted;
        _chestBreath.Enabled = _prizeArea.Interactable = Trail.IsGrandPrizeReady;
    }

    // The steps come down to the walker.
    protected override Task Follow(float seconds)
    {
        _walker.Transform.JumpTo(_walker.Transform.Point, HopHeight, MoveDuration).Unscaled();
        AudioManager.Instance.PlaySound(AudioType.JumpOnThePath);
        return this.Animate(Trail.ClaimedCount - 1, Trail.ClaimedCount, seconds, ShowWay).Ease(Ease.OutCubic).Unscaled().Task;
    }

    private static SceneObject Road(string world, string tree)
    {
        var road = Ui.Area();

        // The pictures of the map fit above each other. Each covers the lower edge of the next one.
        for (var i = 2; i >= 0; i--)
        {
            var part = Ui.Image($"board/map-{world}-5");
            var size = part.Picture.Size * RoadScale;
            road.With(part.Size(size.X, size.Y).CentreAt(PathWidth / 2, size.Y / 2 - i * RoadLength));
        }

        for (var i = 3 * StepsPerRoad; i >= 0; i--)
            road.With(Ui.Image($"board/{tree}").Size(176).CentreAt(TreePlace, 890 - i * RoadLength / StepsPerRoad));
        return road;
    }

    /// <param name="steps">How far the player has come.</param>
    private void ShowWay(float steps) =>
        _road.Transform.LocalPoint = new(0, -steps % (2 * StepsPerRoad) / StepsPerRoad * RoadLength);

    private void ClaimPrize()
    {
        if (Trail.IsGrandPrizeReady)
            Trail.ClaimPrize();
        else
            Toast.Show(LocalizationService.Get(Trail.IsGrandPrizeClaimed ? grand_prize_claimed : grand_prize_locked));
    }
}
