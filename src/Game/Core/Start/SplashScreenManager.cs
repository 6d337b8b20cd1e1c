namespace TobHelper;

/// <summary>The first scene: runs the steps of the start, makes the services of the game and leads into the menu.</summary>
public sealed class SplashScreenManager : Component
{
    private const float BarStart = 125;
    private const float BarWidth = 830;
    private const float BarPerSecond = 4; // at this speed the filling follows the real progress
    private const float Patience = 0.3f; // seconds; a start that takes no longer leads right into the menu
    private const float ShareOfSteps = 0.5f; // the other half belongs to the pictures of the menu

    private readonly IntegrationManager _integrationManager = new();
    private Group _group;
    private Image _sliderFill;
    private Rig _runner;
    private Rig _boss;
    private Image _logo;
    private float _artProgress;

    public static SceneObject Template() => Ui.View<SplashScreenManager>(splash => (splash._group = Ui.Group(
        Ui.Image("board/chapter-meadow-back").Fill(),
        Ui.Image("board/prop-cloud").CentreAt(150, 690),
        Ui.Image("board/prop-cloud").CentreAt(950, 630),
        splash._boss = Ui.Figure("boss-pumpkin", 420).CentreAt(520, 1000),
        Ui.Image("board/chapter-meadow-front").Fill(),
        Ui.Image("board/prop-tree").CentreAt(215, 900),
        Ui.Image("board/prop-tree").CentreAt(72, 930),
        Ui.Image("board/farm-base").CentreAt(858, 870),
        Ui.Image("board/prop-bush").CentreAt(40, 1060),
        Ui.Figure("broccoli", 278).CentreAt(300, 1112),
        Ui.Figure("mushroom", 275).CentreAt(750, 1130),
        Ui.Figure("garlic", 275).CentreAt(128, 1308),
        Ui.Figure("corn", 300).CentreAt(925, 1320),
        Ui.Figure("carrot", 385).CentreAt(388, 1440),
        Ui.Figure("tomato", 290).CentreAt(690, 1450),
        splash._logo = Ui.Image("ui/logo").CentreAt(547, 305),
        Ui.Area(
            Ui.Image("ui/progress-track").Fill(),
            splash._sliderFill = Ui.Image("ui/progress-green", FillFrom.Left, 0).Fill(margin: 6)).Size(BarWidth, 60).CentreAt(540, 1700),
        splash._runner = Ui.Figure("carrot", 165).CentreAt(BarStart, 1674),
        LoadingText.Template().CentreAt(540, 1792))).Object);

    protected override void OnStarted()
    {
        _group.Alpha = 0;
        _group.FadeTo(1, 0.15f).Delay(Patience).Unscaled();
        foreach (var figure in Object.FindAll<Rig>())
            figure.Object.Add<Animator>();
        _runner.Object.Get<Animator>().IsMoving = true;

        var (logo, boss) = (_logo.Transform.LocalPoint, _boss.Transform.LocalPoint);
        _logo.Transform.LocalPoint += new Vector2(0, 600);
        _logo.Transform.MoveLocalTo(logo, 0.6f).Ease(Ease.OutBack);
        _boss.Transform.LocalPoint -= new Vector2(0, 260);
        _boss.Transform.MoveLocalTo(boss, 0.9f).Ease(Ease.OutQuad).Delay(0.4f);
        RunSteps().Forget();
    }

    protected override void OnUpdate()
    {
        var progress = _integrationManager.Progress * ShareOfSteps + _artProgress * (1 - ShareOfSteps);
        _sliderFill.Amount = Math.Min(progress, _sliderFill.Amount + BarPerSecond * Loop.Time.UnscaledDelta);
        _runner.Rect.AnchoredPosition = _runner.Rect.AnchoredPosition with { X = BarStart + BarWidth * _sliderFill.Amount };
    }

    private async Task RunSteps()
    {
        var data = Task.Run(() => GameData.OfTheGame); // too much for a single frame
        await _integrationManager.Start();
        await data;
        var storage = IntegrationContext.Instance.GetIntegration<StorageIntegration>().Storage;
        Loop.OpenPersistent(new("Project", () => [], new ProjectInstaller(storage)));
        LocalizationService.Instance.SyncWithStorage(storage);
        Loop.Persistent.Services.Get<SignalBus>().Fire(new StorageLoadedSignal());

        var menu = SceneList.Template(Scenes.MainMenu);
        var things = menu.Build().ToArray();
        await this.NextFrame();

        // What the player sees first is ready before the menu opens, all else follows while it is open.
        await Art.Preload(things, new Progress<float>(share => _artProgress = share));
        _artProgress = 1;
        await Loop.Waits.While(() => _group.Alpha > 0 && _sliderFill.Amount < 1, this);
        Loop.SceneOpened += LogMenu;
        Loop.Open(menu with { Build = () => things });
        Art.Preload(SceneList.ArtOf(Scenes.MainMenu)).Forget();

        static void LogMenu(Scene scene)
        {
            scene.Loop.SceneOpened -= LogMenu;
            Log.Reached("Menu");
        }
    }
}
