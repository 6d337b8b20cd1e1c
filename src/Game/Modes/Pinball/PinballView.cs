using static TobHelper.LocalizationKey;

namespace Sproutmere.Pinball;

/// <summary>All around the board: the holes and lamps in front of it, what is counted, and the buttons.</summary>
public sealed class PinballView : Component, ISceneService
{
    private const string ScreenName = "pinball";

    private readonly BaseButton _homeButton = Ui.IconButton("icons/home");
    private readonly ScoreController _score = ScoreController.Template();
    private readonly ChickenRewardController _eggs = ChickenRewardController.Template();
    private readonly FertilizerRewardController _sickles = FertilizerRewardController.Template();
    private readonly PushButtonProgress _balls = PushButtonProgress.Template();
    private readonly TokenCounters _tokens = TokenCounters.Template();
    private ParticleManager _particles;
    private Group _hud;
    private GameManager _gameManager;
    private Analytics _analytics;
    private LauncherStateManager _launcher;

    /// <summary>The player can leave, and buy something, only while nothing moves.</summary>
    public bool IsBusy => _launcher.IsBusy || _particles.HasActiveParticles();

    public static SceneObject Template()
    {
        var (map, view, launch) = (new PinballMap(), new PinballView(), PushButtonUI.Template());
        launch.Also(new PushButtonInputController(launch.Button));
        var front = Ui.Canvas(CanvasOrder.Panels,
            BottomHolesController.Template(map),
            new Sprite { Picture = Art.Get("pinball/barn-front") }.Put(0, Screen.Height),
            BorderLightAnimator.Template(),
            PinballLightPatternBlinker.Template(map),
            Ui.Image("ui/tab").At(left: -12, right: -12, bottom: -12).Height(364));
        view._hud = Ui.Group(
            view._homeButton.CentreAt(72, 70), PinballInfoButton.Template().CentreAt(1008, 70),
            Ui.Scaled(0.86f, ConveyorButton.Template()).CentreAt(168, 1620),
            ChickenOfferButton.Template().CentreAt(850, 1748),
            new PinballTrailMenuButton().CentreAt(996, 1748));
        view._hud.FadesAsOne = false;
        var screen = Ui.Canvas(CanvasOrder.Panels + 1,
            LevelProgressView.Template().At(left: 132, top: 14),
            view._eggs.At(left: 24, top: 154), view._sickles.At(right: 24, top: 154),
            view._score.CentreAt(540, 264),
            view._balls.CentreAt(536, 1612),
            Ui.Scaled(0.89f, DoubleXToggleButtonUI.Template()).CentreAt(168, 1770), Ui.Scaled(0.84f, launch).CentreAt(540, 1784),
            view._hud, view._tokens.CentreAt(540, 372),
            FloatingRewardController.Template(), ScoreBanker.Template(), view._particles = ParticleManager.Template(),
            PinballRewardVfxController.Template());
        return new SceneObject("Pinball").With(front, screen).Also(new RoundRewardsView(view._eggs, view._sickles)).Add(view);
    }

    public void Construct(GameManager gameManager, Analytics analytics, LauncherStateManager launcher) =>
        (_gameManager, _analytics, _launcher) = (gameManager, analytics, launcher);

    protected override void OnCreated()
    {
        _particles.SetTarget(PinballRewardType.Wheat, _score.Attractor);
        _particles.SetTarget(PinballRewardType.Egg, _eggs.Attractor);
        _particles.SetTarget(PinballRewardType.Sickle, _sickles.Attractor);
        _particles.SetTarget(PinballRewardType.Ball, _balls.Attractor);
        _particles.SetTarget(PinballRewardType.Tool, _tokens.AttractorOf(CurrencyType.Tool));
        _particles.SetTarget(PinballRewardType.Seed, _tokens.AttractorOf(CurrencyType.SeedToken));
    }

    protected override void OnEnabled() => Loop.Back.EnterBehind(this, _homeButton.Click);

    protected override void OnStarted()
    {
        _homeButton.Clicked += Leave;
        AudioManager.Instance.PlayMusic(AudioType.FarmAmbiance);
        _analytics.MenuOpened(ScreenName);
    }

    protected override void OnUpdate()
    {
        var isFree = !IsBusy;
        if (_hud.Interactable == isFree)
            return;

        _hud.Interactable = isFree;
        _hud.KillTweens();
        _hud.FadeTo(isFree ? 1 : 0.5f, 0.2f);
    }

    private void Leave()
    {
        _analytics.MenuClosed(ScreenName);
        _gameManager.LoadMainMenu();
    }
}
