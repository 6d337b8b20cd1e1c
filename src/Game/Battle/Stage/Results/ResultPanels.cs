using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>The last wave is cleared: on to the next level.</summary>
public sealed class FinishPanel : IPanel
{
    private SceneObject _bestHero;
    private VictoryProgressBar _victoryBar;
    private BaseButton _nextButton;
    private GameManager _gameManager;
    private StageManager _stageManager;

    public static SceneObject Template() => Ui.Panel<FinishPanel>(panel =>
    [
        Ui.Image("board/chapter-meadow-back").Fill(),
        Ui.Rays(2600, Color.White.WithAlpha(0.4f)).CentreAt(540, 800),
        Ui.Image("board/chapter-meadow-front").Fill(),
        Ui.Ribbon(Ui.Label(victory, 110).SetOptions(CaseStyle.UpperCase), width: 940, scale: 1.3f).At(top: 90),
        Ui.Image("icons/rarity/pedestal-legendary").Size(520, 200).CentreAt(540, 1160),
        panel._bestHero = Ui.Area().Size(0).CentreAt(540, 1100),
        (panel._victoryBar = VictoryProgressBar.Template().Get<VictoryProgressBar>()).CentreAt(540, 1470),
        panel._nextButton = Ui.Button(next_level).Size(650, 144).CentreAt(540, 1800),
    ]);

    public void Construct(GameManager gameManager, StageManager stageManager)
    {
        _gameManager = gameManager;
        _stageManager = stageManager;
    }

    protected override void OnInit() => _nextButton.Clicked += _gameManager.ProceedToNextLevel;

    protected override void BeforeOpen()
    {
        _bestHero.DestroyChildren();
        _bestHero.With(Ui.Figure(_stageManager.ActiveStage.GetMvpSoldierType().Figure(), 600));
    }

    protected override void AfterOpen() => _victoryBar.Show();
}

/// <summary>All farms have fallen: back to the menu, for another go.</summary>
public sealed class FailPanel : IPanel
{
    private BaseButton _retryButton;
    private GameManager _gameManager;

    public static SceneObject Template() => Ui.Panel<FailPanel>(panel =>
    [
        Ui.Image("board/chapter-meadow-back").Fill(),
        Ui.Image("board/chapter-meadow-front").Fill(),
        Ui.Patch(Color.Parse("#2A1230").WithAlpha(0.4f)).Fill(),
        Ui.Ribbon(Ui.Label(defeat, 110).SetOptions(CaseStyle.UpperCase), "blue", width: 940, scale: 1.3f).At(top: 90),
        Ui.Image("board/farm-base-ruin").CentreAt(540, 900),
        Ui.Label(defeat_info, 48).CentreAt(540, 1300),
        panel._retryButton = Ui.Button(back).Size(650, 144).CentreAt(540, 1800),
    ]);

    public void Construct(GameManager gameManager) => _gameManager = gameManager;

    protected override void OnInit() => _retryButton.Clicked += _gameManager.LoadMainMenu;
}
