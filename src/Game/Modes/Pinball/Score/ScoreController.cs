namespace Sproutmere.Pinball;

/// <summary>The sign over the barn: the wheat of the round.</summary>
public sealed class ScoreController : Component, ISceneService
{
    private const float ScoreIncreaseDuration = 0.5f;

    private readonly Label _scoreAmount = Ui.Label("", 58);
    private readonly Image _icon = Ui.Image("icons/pinball/wheat").Size(72).Also(new Attractor());
    private LevelManager _levelManager;
    private int _score;
    private int _currentScore; // shown

    /// <summary>Where wheat flies.</summary>
    public Attractor Attractor => _icon.Object.Get<Attractor>();

    public static ScoreController Template() => Ui.View<ScoreController>(sign => Ui.Row(14, sign._icon, sign._scoreAmount.Hidden()));

    public void Construct(LevelManager levelManager, SignalBus signalBus)
    {
        _levelManager = levelManager;
        signalBus.Subscribe<ScoreBankingCompletedSignal>(_ => ClearScore());
    }

    public void AddScore(int amount)
    {
        _score += amount;
        _scoreAmount.Object.Active = true;
        this.KillTweens();
        this.Count(_currentScore, _score, ScoreIncreaseDuration, Show).Ease(Ease.Linear);
        _icon.Transform.KillTweens();
        _icon.Transform.LocalScale = Vector2.One;
        _icon.Transform.PunchScale(0.3f, 0.3f);
    }

    protected override void OnStarted()
    {
        if (_levelManager.RoundScore > 0)
            AddScore(_levelManager.RoundScore); // the round goes on
    }

    private void Show(int score)
    {
        _currentScore = score;
        _scoreAmount.Text = $"{score}";
    }

    private void ClearScore()
    {
        this.KillTweens();
        (_score, _currentScore) = (0, 0);
        _scoreAmount.Object.Active = false;
    }
}
