using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>
/// The stages of a mode, one below the other. From here the player enters a battle, or repeats the last win without one. The page
/// of modes lends it the counters.
/// </summary>
public sealed class StagedModeContentView : IPopup, IOnDemand
{
    private const float WorldScale = 1.4f;
    private const float FigureHeight = 190;

    // From the outside inwards, left and right in turn
    private static readonly Vector2[] FigurePlaces = [new(96, 540), new(986, 540), new(240, 512), new(842, 512)];

    private readonly List<SideModeStageCardView> _cards = [];
    private SceneObject _scenery;
    private Image _icon;
    private Label _title;
    private RemainingTimeLabel _timeText;
    private SceneObject _blitzTime;
    private ScrollView _scrollRect;
    private Column _contents;
    private GameMode _mode;
    private IStagedGameMode _module;
    private bool _isStarting;

    private GameModeManager _gameModeManager;
    private GameModesEnergyManager _energyManager;
    private RewardManager _rewardManager;

    protected internal override IReadOnlyList<Enum> Spotlights => [EnergyType.GameMode, CurrencyType.Gem];

    public static SceneObject Template() => Ui.Overlay<StagedModeContentView>(popup =>
    [
        (popup._scenery = Ui.Area()).Solid(),
        (popup._scrollRect = Ui.Scroll(popup._contents = Ui.Column(30))).At(0, 548, 0, 0),
        Ui.Ribbon(Ui.Row(14, popup._icon = Ui.Image("icons/mode/scramble").Size(116), popup._title = Ui.Label("", 56)), width: 850, scale: 1).At(top: 156),
        (popup._blitzTime = Ui.BlitzTime(popup._timeText = new())).At(top: 356),
        (popup.CloseButton = Ui.CloseButton()).At(top: 20, right: 6),
    ]);

    public void Construct(GameModeManager gameModeManager, GameModesEnergyManager energyManager, RewardManager rewardManager) =>
        (_gameModeManager, _energyManager, _rewardManager) = (gameModeManager, energyManager, rewardManager);

    public void Show(GameModeData data, Action onHide)
    {
        (_mode, _module) = (data.GameMode, _gameModeManager.Get<IStagedGameMode>(data.GameMode));
        _title.Text = LocalizationService.Get(data.Title);
        _icon.Picture = Art.Get(data.Icon);
        ShowScenery(data);
        Show(onHide);
    }

    protected override void OnInit()
    {
        _timeText.SetRemainingTimeFetcher(() => _module?.Blitz.RemainingResetTime ?? 0);
        Object.Add(new NewDay(UpdateViews)); // the chances come back
    }

    protected override void OnBeforeShow()
    {
        _contents.Padding = new(0, 24, 0, 60);
        UpdateViews();
        var next = _cards.Find(card => card.Stage.CanBlitz || card.Stage is { IsLocked: false, IsCompleted: false });
        if (next != null)
            _scrollRect.Show(next.Object);
    }

    private void ShowScenery(GameModeData data)
    {
        _scenery.DestroyChildren();
        foreach (var layer in (string[])["back", "front"])
        {
            var picture = Ui.Image($"board/chapter-{data.World}-{layer}").Size(Screen.Width * WorldScale, Screen.Height * WorldScale);
            _scenery.With(picture.CentreAt(540, 540 + (Screen.Height / 2 - 920) * WorldScale));
        }

        foreach (var (figure, place) in data.Figures.Zip(FigurePlaces))
            _scenery.With(Ui.ModeFigure(figure, FigureHeight).CentreAt(place.X, place.Y));
    }

    private void UpdateViews()
    {
        _contents.Object.DestroyChildren();
        _cards.Clear();
        _blitzTime.Active = _module.LastCompletedIndex >= 0; // nobody asks what it is before there is one
        for (var index = 0; index < _module.StageCount; index++)
        {
            var card = SideModeStageCardView.Template();
            _contents.With(card);
            card.Setup(
                _module.GetStage(index), _gameModeManager.GetEnergyToPlay(_mode), _energyManager.CanPay(_mode), _module.Blitz, _rewardManager,
                OnStageCardSelected);
            _cards.Add(card);
        }
    }

    private void OnStageCardSelected(GameModeStage stage)
    {
        if (_isStarting || stage.IsCompleted && !(stage.CanBlitz && _module.Blitz.HasAny))
            return;

        if (!_energyManager.ConsumeEnergy(_mode))
        {
            Scene.Popup<GameModesEnergyPopup>().Show(_mode);
        }
        else if (!stage.IsCompleted)
        {
            _isStarting = true; // an ad may come before the battle, and a second press would pay again
            _module.StartStage(stage.Index);
        }
        else if (_module.TryBlitz(stage.Index))
        {
            UpdateViews();
        }
    }
}

partial class Ui
{
    /// <summary>The pill that tells when the chances come back, and what they are good for.</summary>
    internal static SceneObject BlitzTime(RemainingTimeLabel time)
    {
        time.Style = TextStyle.Label with { Size = 40, Fill = Color.Parse("#FFE9A3") };
        return Row(16, Image("icons/clock").Size(72), TextRow(26, Label(blitz, 40), Fitted(time)), InfoButton(blitz, blitz_info))
            .On("ui/pill", new(4, 0, 8, 0)).Height(70).Object;
    }
}
