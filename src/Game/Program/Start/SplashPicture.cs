namespace TobHelper;

/// <summary>The heroes before their farm, with a bar that fills while the game starts.</summary>
public sealed class SplashPicture : Component
{
    /// <summary>In which the title comes.</summary>
    public const float EntranceSeconds = 0.3f;

    private const float BarStart = 125;
    private const float BarWidth = 830;
    private const float BarPerSecond = 12; // the fastest that the bar follows the real progress

    private Image _sliderFill;
    private SceneObject _stripes;
    private Rig _runner;
    private Rig _boss;
    private Image _logo;

    /// <summary>From 0 to 1.</summary>
    public float Progress { get; set; }

    public static SceneObject Template() => Ui.View<SplashPicture>(splash => Ui.Group(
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
            splash._sliderFill = Ui.Image("ui/progress-green", FillFrom.Left, 0).Fill(margin: 6),
            splash._stripes = Ui.Area(RunningStripes().Fill()).At(left: 6, top: 6, bottom: 10).Also(new Clip { Corner = 22 })).Size(BarWidth, 60).CentreAt(540, 1700),
        splash._runner = Ui.Figure("carrot", 165).CentreAt(BarStart, 1674),
        LoadingText.Template().CentreAt(540, 1792)).Object);

    protected override void OnStarted()
    {
        foreach (var figure in Object.FindAll<Rig>())
            figure.Object.Add<Animator>();
        _runner.Object.Get<Animator>().IsMoving = true;

        _logo.Transform.PunchScale(0.06f, EntranceSeconds, vibrato: 1);
        var boss = _boss.Transform.LocalPoint;
        _boss.Transform.LocalPoint -= new Vector2(0, 260);
        _boss.Transform.MoveLocalTo(boss, EntranceSeconds).Ease(Ease.OutBack);
    }

    protected override void OnUpdate()
    {
        _sliderFill.Amount = Math.Min(Progress, _sliderFill.Amount + BarPerSecond * Loop.Time.UnscaledDelta);
        _stripes.Width((BarWidth - 12) * _sliderFill.Amount);
        _runner.Rect.AnchoredPosition = _runner.Rect.AnchoredPosition with { X = BarStart + BarWidth * _sliderFill.Amount };
    }

    private static Image RunningStripes()
    {
        var stripes = Ui.Image("ui/progress-stripes").Also(new UIStripeScroller(new(-1, 0)));
        stripes.Fit = PictureFit.Tile;
        return stripes;
    }
}
