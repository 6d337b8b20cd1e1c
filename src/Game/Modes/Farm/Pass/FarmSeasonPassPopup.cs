using static TobHelper.LocalizationKey;

namespace Sproutmere.Farm;

/// <summary>All steps of the farm pass, the first at the foot of a beanstalk that grows with the player's points.</summary>
public sealed class FarmSeasonPassPopup : IPopup, IOnDemand
{
    private const float ScrollDuration = 0.4f;
    private const float GrowDuration = 0.8f;
    private const float GrowHeight = 900; // of what the player sees growing
    private const float StepSpacing = 38;
    private const float StepPitch = FarmSeasonPassItemView.Height + StepSpacing;
    private const float Margin = 60; // below the first step
    private const float FirstNode = Margin + FarmSeasonPassItemView.Height / 2;
    private const float VineTile = 239; // a picture, which reaches a little into the next one

    private static readonly Color Ground = Color.Parse("#49A63A");
    private static readonly Color Sheet = Color.Parse("#DDF5B2");
    private static readonly Color Rail = Color.Parse("#9CC87A");

    private readonly RemainingTimeLabel _remainingTime = Ui.Countdown(50);
    private readonly Label _currentXpText = Ui.Label("");
    private readonly SceneObject _vine = Ui.Area().Also(new Clip());
    private readonly List<FarmSeasonPassItemView> _items = []; // from the first step on
    private SceneObject _vineTip;
    private ScrollView _list;
    private Column _steps;
    private FarmPassManager _manager;
    private SignalBus _signalBus;

    protected override string ScreenName => "farm_season_pass";
    protected override bool FillsScreen => true;

    public static SceneObject Template() => Ui.Overlay<FarmSeasonPassPopup>(popup =>
    [
        Ui.PassPage(farm_pass_title, popup._remainingTime, Ground, Sheet, ["sheep", "chicken", "pig", "cow"],
            (popup._list = Ui.Scroll(popup._steps = Ui.Column(StepSpacing, Align.Stretch,
                Ui.Patch(Rail).Width(22).At(left: FarmSeasonPassItemView.VinePlace - 11, top: 0, bottom: 0).Free(),
                popup._vine.Width(140).At(left: FarmSeasonPassItemView.VinePlace - 70, bottom: 0).Free()))).Object),
        (popup.CloseButton = Ui.CloseButton()).CentreAt(1002, 82),
    ]);

    public void Construct(FarmPassManager manager, SignalBus signalBus) => (_manager, _signalBus) = (manager, signalBus);

    protected override void OnInit()
    {
        foreach (var animal in Object.FindAll<Rig>())
            animal.Swap("eyes", "face/eyes-calm"); // also the chicken that fights elsewhere
        _items.AddRange(_manager.Steps.Select((step, i) => FarmSeasonPassItemView.Template(step, () => _manager.ClaimStep(i))));
        _vineTip = Ui.Area(Ui.Pill(_currentXpText, 58).CentreAt(0, 0)).Size(0).At(left: FarmSeasonPassItemView.VinePlace).Free();
        _steps.Padding = new(0, StepSpacing, 0, Margin);
        _steps.With([.. Enumerable.Reverse(_items)]).With(_vineTip);
        for (var height = 0f; height < FirstNode + _items.Count * StepPitch; height += VineTile)
            _vine.With(Ui.Image("ui/vine").At(bottom: height));
    }

    protected override void OnEnabled() => _signalBus.Subscribe<BattlePassSetUpdateSignal>(OnPassChanged);

    protected override void OnBeforeShow()
    {
        _remainingTime.SetRemainingTimeFetcher(() => (float)_manager.RefreshCycleRemainingTime().TotalSeconds);
        Refresh();

        var height = GetVineHeight();
        this.Animate(MathF.Max(0, height - GrowHeight), height, GrowDuration, ShowVine).Ease(Ease.OutCubic).Unscaled();
        _list.Show(_items[_manager.GetPreferredLevel()], ScrollDuration);
    }

    protected override void OnDisabled() => _signalBus.Unsubscribe<BattlePassSetUpdateSignal>(OnPassChanged);

    private void Refresh()
    {
        foreach (var (i, item) in _items.Index())
            item.UpdateView(_manager.GetRewardState(i, PassTrack.Free));
        _currentXpText.Text = GameUtilities.ChangeMoneyFormat(_manager.GetCurrentXp());
    }

    /// <summary>It ends between the last step that was reached and the next one, according to the points.</summary>
    private float GetVineHeight()
    {
        var level = _manager.GetCurrentLevel();
        var before = level > 0 ? _manager.GetXpThreshold(level - 1) : 0;
        var share = Math.Clamp((_manager.GetCurrentXp() - before) / (float)Math.Max(1, _manager.GetXpThreshold(level) - before), 0, 1);
        return level == 0 ? FirstNode * share : FirstNode + (level - 1 + share) * StepPitch;
    }

    private void ShowVine(float height)
    {
        _vine.Height(height);
        _vineTip.At(bottom: height);
    }

    private void OnPassChanged(BattlePassSetUpdateSignal signal)
    {
        Refresh();
        this.KillTweens();
        ShowVine(GetVineHeight());
    }
}
