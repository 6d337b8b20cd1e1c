using static TobHelper.LocalizationKey;

namespace Sproutmere.LuckyDefense;

/// <summary>
/// The wave, the time until the next one, and how close the enemies are to winning. All stands in one line: right below it, on the upper
/// road, come the heads of bosses.
/// </summary>
public sealed class WaveView : Component
{
    private const float Middle = 610;

    private static readonly (LocalizationKey Name, Color Color)[] Difficulties =
    [
        (difficulty_easy, Color.Parse("#B8F25C")), (difficulty_medium, Color.Parse("#FFE45C")), (difficulty_hard, Color.Parse("#FF8E75")),
    ];

    private Label _wave;
    private Label _time;
    private LocalizedRichText _difficulty;
    private BarFill _bar;
    private BattleCounter _count;
    private int _shownSeconds = -1;
    private FailWarningState _shownState;

    private WaveManager _waves;
    private EnemyManager _enemies;
    private LevelManager _level;

    public static WaveView Template() => Ui.View<WaveView>(view => Ui.Area(
        Ui.Ribbon(view._wave = Ui.Label("", 50), width: 390, scale: 0.7f).CentreAt(Middle, 70),
        (view._bar = Ui.Bar("gold", 54)).Width(270).CentreAt(282, 68),
        (view._count = BattleCounter.Template(
            "icons/enemies", 270, count => $"{count:0}/{view._level.Data.MaxEnemyCount}", isFewerBetter: true, ground: null, risesFrom: 112)).CentreAt(282, 68),
        Ui.Row(10, Ui.Image("icons/clock").Size(40), view._time = Ui.Label("", 36)).CentreAt(870, 48),
        (view._difficulty = Ui.Label(difficulty_easy, 32)).Size(190, 40).CentreAt(870, 92)));

    public void Construct(WaveManager waves, EnemyManager enemies, LevelManager level)
    {
        (_waves, _enemies, _level) = (waves, enemies, level);
        waves.CurrentWaveNumber.OnChanged += _ => ShowWave();
        enemies.CurrentEnemyCount.OnChanged += ShowCount;
    }

    protected override void OnCreated()
    {
        ShowWave();
        _count.Show(_enemies.CurrentEnemyCount.Value, isImmediate: true);
        _bar.SetFill(0, animate: false);
    }

    protected override void OnUpdate()
    {
        var seconds = (int)MathF.Ceiling(_waves.RemainingTime);
        if (seconds == _shownSeconds)
            return;

        _shownSeconds = seconds;
        _time.Text = $"{seconds / 60:00}:{seconds % 60:00}";
    }

    private void ShowWave()
    {
        var wave = _waves.CurrentWaveNumber.Value;
        _wave.Text = LocalizationService.Get(wave_with_number, wave, _level.Data.Waves.Count, CaseStyle.TitleCase);
        var (name, color) = Difficulties[(int)_level.Data.GetDifficulty(wave)];
        _difficulty.Style = _difficulty.Style with { Fill = color };
        _difficulty.SetKey(name).SetText();
    }

    private void ShowCount(int count)
    {
        _count.Show(count);
        _bar.SetFill((float)count / Math.Max(1, _level.Data.MaxEnemyCount));
        if (_shownState == _waves.WarningState)
            return;

        _shownState = _waves.WarningState;
        _bar.SetFillSprite(Art.Get(_shownState == FailWarningState.None ? "ui/progress-gold" : "ui/progress-red"));
    }
}
