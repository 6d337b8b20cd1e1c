using LevelEditor;

namespace Sproutmere;

/// <summary>The stages in the order in which they are played, as designers wrote them.</summary>
public sealed class EndlessStageRepository(EnemyRepository enemies)
{
    private const string StageFile = "endless.csv";
    private const string WaveFile = "endless-waves.csv";

    private EndlessStageSettings[] _stages;

    /// <summary>Read when somebody looks at them for the first time, because most starts of the game don't need them.</summary>
    public IReadOnlyList<EndlessStageSettings> Stages => _stages ??= ReadStages();

    internal static IEnumerable<ContentFault> FindFaults()
    {
        EndlessModeSettings.Read();
        var waves = Table.Read<EndlessWaveRow>(WaveFile).ToLookup(wave => wave.Level);
        return Table.Read<EndlessStageRow>(StageFile).SelectMany((stage, index) => FindFaults(stage, index + 1, [.. waves[stage.Level]]));
    }

    private static IEnumerable<ContentFault> FindFaults(EndlessStageRow stage, int number, IReadOnlyList<EndlessWaveRow> waves)
    {
        var place = $"level {number}";
        if (stage.Level != number)
            yield return new($"data/{StageFile}", place, $"Its number is {stage.Level}.");
        foreach (var fault in stage.FindMisplaced())
            yield return new($"data/{StageFile}", place, fault);
        if (stage.Farms.Count == 0)
            yield return new($"data/{StageFile}", place, "It needs a farm.");
        if (stage.RepeatWave > waves.Count)
            yield return new($"data/{StageFile}", $"{place}, RepeatWave", $"There are only {waves.Count} waves.");
        foreach (var (index, wave) in waves.Index())
        {
            if (wave.Wave != index + 1)
                yield return new($"data/{WaveFile}", $"{place}, wave {index + 1}", $"Its number is {wave.Wave}.");
            if (wave.Steps.Count == 0 || wave.Steps.Any(step => step.Groups.Any(group => group.Count > Battle.MostEnemiesInGroup)))
                yield return new($"data/{WaveFile}", $"{place}, wave {index + 1}", $"It needs groups of 1 to {Battle.MostEnemiesInGroup} enemies.");
        }
    }

    private EndlessStageSettings[] ReadStages()
    {
        var waves = Table.Read<EndlessWaveRow>(WaveFile).ToLookup(wave => wave.Level);
        return [.. Table.Read<EndlessStageRow>(StageFile).Select(stage => stage.ToStage([.. waves[stage.Level].Select(wave => wave.ToWave(enemies))]))];
    }
}

/// <summary>A stage: how long the player has to hold out, on which field and against whom.</summary>
public sealed record EndlessStageSettings
{
    /// <summary>For whom it is made.</summary>
    public int playerLevel { get; init; }

    public LevelLayout layout { get; init; }
    public float timeToSurvive { get; init; } // seconds
    public int baseHealth { get; init; }
    public int startMoney { get; init; }

    /// <summary>Of the first wave.</summary>
    public int enemyLevel { get; init; }
    public int enemyLevelIncreaseAmount { get; init; }

    /// <summary>Waves until the enemies rise to the next level.</summary>
    public int enemyLevelIncreaseFrequency { get; init; }

    /// <summary>How much stronger a boss is.</summary>
    public EnemyStatFactors bossFactors { get; init; }

    public IReadOnlyList<EndlessWaveData> endlessWaves { get; init; }

    /// <summary>The wave that follows the last one, from 0.</summary>
    public int repeatWaveIndex { get; init; }

    /// <summary>For the first win.</summary>
    public IReadOnlyList<RewardData> winRewards { get; init; }
    public IReadOnlyList<RewardData> blitzRewards { get; init; }

    /// <summary>For every loss.</summary>
    public IReadOnlyList<RewardData> failRewards { get; init; }
}

/// <param name="statFactors">How much stronger its enemies are.</param>
/// <param name="waveDelay">Seconds from its last group to the next wave.</param>
public sealed record EndlessWaveData(IReadOnlyList<EndlessSpawnData> spawns, EnemyStatFactors statFactors, float waveDelay);

/// <param name="spawnGroups">One of them comes.</param>
/// <param name="spawnDelay">Seconds until then.</param>
public sealed record EndlessSpawnData(IReadOnlyList<IReadOnlyList<EnemySettings>> spawnGroups, float spawnDelay);

/// <summary>A row of "data/endless.csv". Its waves stand in "data/endless-waves.csv".</summary>
internal sealed record EndlessStageRow : FieldPlan
{
    /// <summary>Counted from 1.</summary>
    public int Level { get; init; }

    [AtLeast(1)] public int PlayerLevel { get; init; } = 1;

    /// <summary>One of content/art/board/world.json.</summary>
    public string World { get; init; } = "meadow";
    [AtLeast(1)] public float SecondsToSurvive { get; init; } = 180;
    [AtLeast(1)] public int EnemyLevel { get; init; } = 1;
    [AtLeast(0)] public int EnemyLevelStep { get; init; }
    [AtLeast(1)] public int WavesPerEnemyLevelStep { get; init; } = 1;
    [AtLeast(1)] public int BaseHealth { get; init; } = 1000;
    [AtLeast(0)] public int StartMoney { get; init; }
    public EnemyStatFactors BossFactors { get; init; }

    /// <summary>Counted from 1.</summary>
    [AtLeast(1)] public int RepeatWave { get; init; } = 1;
    public Rewards WinRewards { get; init; } = [];
    public Rewards BlitzRewards { get; init; } = [];
    public Rewards FailRewards { get; init; } = [];

    public EndlessStageSettings ToStage(IReadOnlyList<EndlessWaveData> waves) => new()
    {
        playerLevel = PlayerLevel,
        layout = ToLayout(World),
        timeToSurvive = SecondsToSurvive,
        baseHealth = BaseHealth,
        startMoney = StartMoney,
        enemyLevel = EnemyLevel,
        enemyLevelIncreaseAmount = EnemyLevelStep,
        enemyLevelIncreaseFrequency = WavesPerEnemyLevelStep,
        bossFactors = BossFactors,
        endlessWaves = waves,
        repeatWaveIndex = RepeatWave - 1,
        winRewards = WinRewards,
        blitzRewards = BlitzRewards,
        failRewards = FailRewards,
    };
}

internal sealed record EndlessWaveRow
{
    public int Level { get; init; }

    /// <summary>Counted from 1.</summary>
    public int Wave { get; init; }

    public float HealthFactor { get; init; }
    public float AttackFactor { get; init; }
    public IReadOnlyList<SpawnStep> Steps { get; init; } = [];

    /// <summary>Seconds until the next wave.</summary>
    [AtLeast(0)] public float Delay { get; init; }

    public EndlessWaveData ToWave(EnemyRepository enemies) =>
        new([.. Steps.Select(step => step.ToSpawn(enemies))], new(HealthFactor, AttackFactor), Delay);
}

/// <summary>Groups of enemies of which one comes.</summary>
internal sealed record SpawnStep(IReadOnlyList<IReadOnlyList<SoldierType>> Groups, float Delay)
{
    /// <summary>"2xFarmer|Farmer+Chicken@4": after 4 seconds, two farmers or a farmer with a chicken.</summary>
    public static SpawnStep Parse(string text)
    {
        var (groups, delay) = text.SplitIn('@');
        return new([.. groups.Split('|').Select(SpawnGroup.ParseEnemies)], ShortForm.Amount(delay));
    }

    public EndlessSpawnData ToSpawn(EnemyRepository enemies) =>
        new([.. Groups.Select(group => (IReadOnlyList<EnemySettings>)[.. group.Select(enemies.GetSettings)])], Delay);
}
