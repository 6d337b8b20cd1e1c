using System.Numerics;
using Newtonsoft.Json;
using Sproutmere.Engine;
using TobHelper;
using TobTutorial;

namespace Sproutmere.Workbench;

/// <summary>
/// A newcomer who doesn't do as told. Between the steps of every lesson he also drags things about, turns the wheel, presses Escape and
/// any buttons, waits, and closes the game in the middle of it. Whoever follows the guide afterwards must get on. His fights are won at
/// once: what matters comes before and after them.
/// </summary>
/// <param name="isCalm">Does as told after all.</param>
public sealed class RestlessNewcomer(int seed, bool isCalm = false) : IDisposable
{
    private const int MostDeeds = 4; // between two steps; then he does as told until he gets on
    private const float Patience = 120; // seconds without getting on
    private const float PatienceInMatch = 600; // nothing that he learns changes meanwhile
    private const float LongestSession = 1800; // seconds, before he comes back another time
    private const int Energy = 100; // more than the longest level takes
    private const int DeedsToTell = 12;

    private readonly Randomness _random = new(seed);
    private readonly Queue<string> _deeds = new();
    private readonly HashSet<string> _known = [];
    private readonly List<EnemyController> _enemies = [];
    private DateTime _now = new(2026, 3, 7, 8, 0, 0, DateTimeKind.Utc);
    private SilentGame _game;
    private Newcomer _newcomer;
    private object _place;
    private double _lastNews;
    private int _deedsLeft;

    /// <summary>Where lessons have begun: the level, and the wave or -1 for the menu.</summary>
    public SortedSet<(int Level, int Wave)> Lessons { get; } = [];

    public IEnumerable<string> LessonsLearnt =>
        _game.Data.tutorial.tutorialSaves.Where(lesson => lesson.IsComplete).Select(lesson => lesson.chainID);

    private GameLoop Loop => _game.Loop;
    private int Level => _game.Service<ChapterManager>().EndlessLevelIndex;
    private int Wave => _game.Service<StageManager>().ActiveStage?.WaveIndex ?? -1;
    private TutorialPanel Guide => Loop.Scene.Find<TutorialPanel>();

    /// <summary>Plays some levels, and comes to each of them with the cards of somebody who has played all.</summary>
    /// <param name="levels">And the last wave that he plays of each.</param>
    /// <returns>What keeps him from going on, or null.</returns>
    public StuckReport Play(IEnumerable<KeyValuePair<int, int>> levels)
    {
        Open(null);
        foreach (var (level, lastWave) in levels)
        {
            try
            {
                GoTo(level);
                while (Level == level && Wave <= lastWave)
                {
                    TakeStep();
                    var patience = _game.Service<StageManager>().ActiveStage is PvPMatchController ? PatienceInMatch : Patience;
                    if (Loop.Time.UnscaledSeconds - _lastNews > patience)
                        return Report(level, null);
                }
            }
            catch (Exception fault)
            {
                return Report(level, fault);
            }
        }

        return null;
    }

    public void SavePicture(string file) => _game.SavePicture(file, width: 540);

    public void Dispose() => _game?.Dispose();

    private void Open(string savedGame)
    {
        _game = Newcomer.Open(savedGame, seed, _now);
        _newcomer = new(_game, _known);
        _lastNews = 0;
        _enemies.Clear();
        _game.Signals.Subscribe<EnemySoldierSpawnedSignal>(signal => _enemies.Add(signal.enemy));
        _game.Signals.Subscribe<TutorialStepStartedSignal>(_ => Lessons.Add((Level, Wave)));
    }

    private string Reopen()
    {
        _now = Loop.Clock.UtcNow;
        var saved = _game.Close();
        _game.Dispose();
        Open(saved);
        return "closes and opens the game";
    }

    private void GoTo(int level)
    {
        if (Loop.Time.UnscaledSeconds > LongestSession)
            Reopen();
        _game.Do(() => _game.Service<MainEnergyManager>().AddEnergy(Energy, default));
        if (Level == level)
            return;

        _game.Do(() => _game.Service<GameManager>().ClearSavedGame());
        _game.Reach(level);
        Loop.Open(SceneList.Template(Scenes.MainMenu));
        Wait(Newcomer.FrameSeconds);
    }

    private void TakeStep()
    {
        if (!isCalm && _deedsLeft > 0 && _random.Chance(Guide is { IsTaken: true } ? 0.5f : 0.1f))
            Fidget();
        else
            _newcomer.TakeStep();
        WinFights();
        var place = (Level, Wave, _game.Data.tutorial.totalTutorialStep);
        if (place.Equals(_place))
            return;

        (_place, _lastNews, _deedsLeft) = (place, Loop.Time.UnscaledSeconds, _random.Range(0, MostDeeds + 1));
    }

    private void WinFights() => _game.Do(() =>
    {
        foreach (var enemy in _enemies.Where(enemy => enemy.Exists()).ToArray())
            enemy.HealthTarget.ForceDamage(enemy.HealthTarget.MaxHealth);
        _enemies.RemoveAll(enemy => !enemy.Exists() || enemy.HealthTarget.IsDead);
    });

    private void Fidget()
    {
        _deedsLeft--;
        _deeds.Enqueue(_random.Pick((Func<string>[])[DragAbout, TurnWheel, PressEscape, PressAnything, PressAnything, Linger, Reopen])());
        if (_deeds.Count > DeedsToTell)
            _deeds.Dequeue();
        Wait(_random.Chance(0.5f) ? 0 : _random.Range(0f, 0.6f));
    }

    private string DragAbout()
    {
        var (from, to) = (PointOfInterest(), PointOfInterest() + new Vector2(_random.Range(-60f, 60f), _random.Range(-1500f, 1500f)));
        Loop.Input.MovePointer(from);
        Loop.Input.Press();
        for (var step = 1; step <= 6; step++)
        {
            Loop.Input.MovePointer(Vector2.Lerp(from, to, step / 6f));
            _game.Step(Newcomer.FrameSeconds);
        }

        Loop.Input.Release();
        return $"drags from {from:0} to {to:0}";
    }

    private string TurnWheel()
    {
        var notches = _random.Range(-25, 26);
        Loop.Input.MovePointer(PointOfInterest());
        Loop.Input.TurnWheel(notches);
        return $"turns the wheel by {notches}";
    }

    private string PressEscape()
    {
        Loop.Input.Press(Key.Escape);
        _game.Step(Newcomer.FrameSeconds);
        Loop.Input.Release(Key.Escape);
        return "presses Escape";
    }

    private string PressAnything()
    {
        var buttons = Loop.Display.Canvases.SelectMany(canvas => canvas.Object.FindAll<Button>())
            .Where(button => button.IsActive && Loop.Pointer.AreaAt(button.ScreenPoint) == button).ToArray();
        if (buttons.Length == 0)
            return "finds nothing to press";

        var button = _random.Pick(buttons);
        Loop.Input.MovePointer(button.ScreenPoint);
        Loop.Input.Press();
        Loop.Input.Release();
        return $"presses {button.Object.Find<Label>()?.Text ?? $"{button.Object}"}";
    }

    private string Linger()
    {
        var seconds = _random.Range(0f, 4f);
        Wait(seconds);
        return $"waits {seconds:0.0} s";
    }

    private void Wait(float seconds)
    {
        for (var end = Loop.Time.UnscaledSeconds + seconds; Loop.Time.UnscaledSeconds < end;)
            _game.Step(Newcomer.FrameSeconds);
    }

    // Most of the time what the guide points at.
    private Vector2 PointOfInterest() => Guide is { Hand.IsShown: true } guide && _random.Chance(0.7f)
        ? guide.Hand.From
        : new(_random.Range(0, Screen.Width), _random.Range(0, Screen.Height));

    private StuckReport Report(int level, Exception fault)
    {
        using var _ = Loop.Enter();
        return new()
        {
            seed = seed,
            level = level,
            scene = Loop.Scene.Name,
            popup = PopupManager.Instance.Front?.GetType().Name,
            guide = Guide is { IsTaken: true } guide ? guide.BubbleText ?? "" : null,
            texts = [.. Loop.Display.Canvases.Reverse().SelectMany(canvas => canvas.Object.FindAll<Label>())
                .Where(label => label.IsActive && label.Text != "").Select(label => label.Text).Distinct().Take(20)],
            deeds = [.. _deeds],
            fault = fault?.ToString(),
        };
    }
}

/// <summary>Where a newcomer got stuck. The names are those of the printed line.</summary>
public sealed class StuckReport
{
    public int seed;
    public int level;
    public string scene;
    public string popup; // the one in front, if any
    public IReadOnlyList<string> texts; // on the screen, from the front
    public IReadOnlyList<string> deeds; // what he did before, the latest last

    /// <summary>What the guide said, or null if there was no lesson.</summary>
    [JsonProperty(NullValueHandling = NullValueHandling.Ignore)] public string guide;

    [JsonProperty(NullValueHandling = NullValueHandling.Ignore)] public string fault;
}
