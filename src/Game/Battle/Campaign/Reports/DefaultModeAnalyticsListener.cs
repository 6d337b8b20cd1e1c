namespace TobHelper;

/// <summary>Reports each battle of the campaign: its beginning, every wave, and its end.</summary>
public sealed class DefaultModeAnalyticsListener(
    IStorage storage, Analytics analytics, AnalyticsCollectors collectors, ChapterManager chapters, SoldierManager soldiers,
    DynamicDifficultyManager difficulty, StageManager stageManager, PerkSceneManager perks, BattleStats stats, SignalBus signalBus)
    : IInitializable
{
    private int _easeLossCount; // losses and revives since the last win, which make the enemies weaker
    private object[] _plannedWaveScales;

    private ref int Attempt => ref storage.Data.analytics.defaultMode.attempt;

    private int LevelId => chapters.EndlessLevelIndex;

    private ProgressionContextInfo Context => collectors.Progression.GetInfo(chapters.CurrentLevelIndex, chapters.CurrentChapterIndex);

    private StageController Stage => (StageController)stageManager.ActiveStage;

    public void Initialize()
    {
        signalBus.Subscribe<GameStateSignal>(OnGameStateChanged);
        signalBus.Subscribe<WaveStateSignal>(OnWaveStateChanged);
        signalBus.Subscribe<WaveEndedSignal>(OnWaveEnded);
        signalBus.Subscribe<StageEndedSignal>(OnStageEnded);
        signalBus.Subscribe<PlayerRevivedSignal>(_ => _easeLossCount++);
    }

    // The battle begins, and its enemies have their strength.
    private void OnGameStateChanged(GameStateSignal signal)
    {
        if (signal.state != GameState.Playing)
            return;

        _easeLossCount = difficulty.FailCount;
        _plannedWaveScales = [.. Enumerable.Range(0, Stage.WaveCount).Select(DescribeScale)];
        Attempt++;
        analytics.GameplayStarted();
        analytics.LevelStarted(new()
        {
            level = LevelId,
            context = Context,
            extraParams = new() { ["enemy_level"] = soldiers.GetEnemyLevel(), ["ease_loss_count"] = _easeLossCount },
        });
    }

    private void OnWaveStateChanged(WaveStateSignal signal)
    {
        if (signal.state != WaveState.Playing)
            return;

        var wave = stats.DescribeWave(isCleared: false, Context) with { percent_completed = 0 };
        analytics.MissionStarted(new(MissionId(signal.index), Complete(wave.ToDictionary(), signal.index)));
        TobLogger.SetCustomKey("wave", $"{signal.index}");
    }

    private void OnWaveEnded(WaveEndedSignal signal)
    {
        TobLogger.LogAlways("WaveState -> End");
        analytics.MissionCompleted(new(MissionId(signal.index), stats.DescribeWave(isCleared: true, Context).ToDictionary()));
    }

    private void OnStageEnded(StageEndedSignal signal)
    {
        TobLogger.SetCustomKey("wave", $"-{signal.wave}");
        var run = stats.Describe(signal, LevelId, Attempt, Context);
        var extra = new Dictionary<string, object>
        {
            ["waves_cleared"] = Stage.WaveIndex,
            ["ease_loss_count"] = _easeLossCount + (signal.win ? 0 : 1),
            ["wave_scales"] = _plannedWaveScales,
        };
        if (signal.win)
        {
            analytics.LevelCompleted(new() { level = LevelId, endRun = run, skills = perks.CountSkills(), extraParams = extra });
            Attempt = 0;
        }
        else
        {
            analytics.MissionFailed(new(MissionId(Stage.WaveIndex), stats.DescribeWave(isCleared: false, Context).ToDictionary()));
            analytics.LevelFailed(new()
            {
                level = LevelId, percentage = run.percent_completed, endRun = run, skills = perks.CountSkills(), extraParams = extra,
            });
        }

        if (chapters.LevelCount == LevelId)
            analytics.GameEnded();
    }

    private string MissionId(int waveIndex) => $"{LevelId}_w{waveIndex + 1}";

    private Dictionary<string, object> DescribeScale(int waveIndex)
    {
        var (health, attack) = Scale(Stage.Settings.GetWaveStatFactors(waveIndex));
        return new() { ["wi"] = waveIndex + 1, ["shp"] = health, ["satk"] = attack };
    }

    /// <summary>Adds who comes in a wave, and how strong.</summary>
    private Dictionary<string, object> Complete(Dictionary<string, object> fields, int waveIndex)
    {
        var (settings, wave) = (Stage.Settings, Stage.Settings.waves[waveIndex]);
        fields["wave_index"] = waveIndex + 1;
        fields["wave_type"] = wave.HasBoss() ? "boss" : "regular";
        fields["enemy_level"] = soldiers.GetEnemyLevel();
        (fields["scale_hp"], fields["scale_atk"]) = Scale(settings.GetWaveStatFactors(waveIndex));
        fields["ease_loss_count"] = _easeLossCount;
        fields["unit_composition"] =
            from spawn in wave.spawns
            from enemy in spawn.enemies
            select new { type = $"{enemy.enemyMainRole}", id = $"{enemy.type}", tier = (int)enemy.enemyTier, delay_sec = spawn.spawnDelay };

        // All bosses of a wave are equally strong.
        var boss = Scale(settings.GetBossStatFactors(settings.CountBossesBefore(waveIndex)));
        for (var number = 1; number <= wave.Bosses.Count(); number++)
            (fields[$"boss_{number}_scale_hp"], fields[$"boss_{number}_scale_atk"]) = boss;
        return fields;
    }

    private (float Health, float Attack) Scale(EnemyStatFactors factors)
    {
        var ease = difficulty.GetCurrentFactor();
        return ((factors.health + 1) * ease, (factors.attack + 1) * ease);
    }
}
