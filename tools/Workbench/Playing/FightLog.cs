using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>Writes down how each wave of a battle felt.</summary>
internal sealed class FightLog
{
    private const float LongestBreath = 2; // seconds between two blows at the enemies

    private readonly SilentGame _game;
    private readonly List<WaveReport> _waves;
    private readonly HashSet<HealthTarget> _watched = []; // enemies are reused, farms stay
    private double _start;
    private double _lastBlow;

    public FightLog(SilentGame game, List<WaveReport> waves)
    {
        (_game, _waves) = (game, waves);
        var signals = game.Signals;
        signals.Subscribe<WaveStateSignal>(OnWaveStateChanged);
        signals.Subscribe<WaveEndedSignal>(_ => EndFight());
        signals.Subscribe<StageEndedSignal>(_ => EndFight());
        signals.Subscribe<CurrencyChangedSignal>(signal => Note(wave => wave.coinsSpent -= signal.type == CurrencyType.Coin ? MathF.Min(0, signal.value) : 0));
        signals.Subscribe<PlantMergeSignal>(_ => Note(wave => wave.merges++));
        signals.Subscribe<BlockerUnlockedSignal>(_ => Note(wave => wave.blockersOpened++));
        signals.Subscribe<PlayerSoldierSpawnedSignal>(_ => Note(wave => wave.mostHeroes = Math.Max(wave.mostHeroes, Stage.PlayerSoldiers.Count)));
        signals.Subscribe<GameplayPauseSignal>(_ => _lastBlow = _game.Loop.Time.Seconds);
        signals.Subscribe<EnemySoldierSpawnedSignal>(signal => Watch(signal.enemy.HealthTarget));
    }

    private Battle Stage => _game.Service<StageManager>().ActiveStage;

    private void OnWaveStateChanged(WaveStateSignal signal)
    {
        if (Stage == null)
            return; // a later battle of the same player, in a mode without farms

        if (signal.state == WaveState.Constructing)
            _waves.Add(new() { wave = signal.index + 1 });
        else if (signal.state == WaveState.Playing)
        {
            _start = _lastBlow = _game.Loop.Time.Seconds;
            var plants = Stage.SlotsManagers.SelectMany(board => board.GetPlants()).ToArray();
            foreach (var farm in Stage.Bases)
            {
                if (_watched.Add(farm.HealthTarget))
                    farm.HealthTarget.OnDamaged += _ => Note(wave => wave.safeSeconds ??= (float)Math.Round(_game.Loop.Time.Seconds - _start, 1));
            }

            Note(wave => (wave.plants, wave.bestPlant) = (plants.Length, plants.Select(plant => plant.Settings.mergeLevel).DefaultIfEmpty().Max()));
        }
    }

    private void Watch(HealthTarget enemy)
    {
        if (_watched.Add(enemy))
            enemy.OnDamaged += _ => NoteBlow();
    }

    private void NoteBlow()
    {
        var now = _game.Loop.Time.Seconds;
        var quiet = (float)(now - _lastBlow);
        _lastBlow = now;
        Note(wave => wave.quietSeconds += quiet > LongestBreath ? quiet : 0);
    }

    private void EndFight() => Note(wave =>
    {
        if (wave.seconds > 0)
            return;

        wave.seconds = (float)Math.Round(_game.Loop.Time.Seconds - _start, 1);
        wave.health = (int)MathF.Round(Stage.GetTotalHealthRatio() * 100);
        wave.withered = Stage.SlotsManagers.Sum(board => board.GetPlants().Count(plant => plant.HealthTarget.IsDead));
        wave.runLevel = _game.Loop.Scene.Services.Find<ExpManager>()?.CurrentLevel ?? 0; // matches have none
    });

    private void Note(Action<WaveReport> note)
    {
        if (_waves.Count > 0)
            note(_waves[^1]);
    }
}

/// <summary>One wave, from its placement to its end. The names are those of the printed line.</summary>
public sealed class WaveReport
{
    public int wave;
    public float coinsSpent;
    public int merges;
    public int blockersOpened;

    /// <summary>On the boards when the fight begins.</summary>
    public int plants;

    /// <summary>The highest merge level among them.</summary>
    public int bestPlant;

    /// <summary>Of the fight.</summary>
    public float seconds;

    /// <summary>Of them, how many nobody struck an enemy, except for short breaths.</summary>
    public float quietSeconds;

    /// <summary>Of them, how many went by before a farm was first struck, if any was.</summary>
    public float? safeSeconds;

    /// <summary>At the same time.</summary>
    public int mostHeroes;

    /// <summary>Of all farms at the end, in percent.</summary>
    public int health;

    /// <summary>Plants that enemies have put out of action by the end.</summary>
    public int withered;

    public int runLevel;
}
