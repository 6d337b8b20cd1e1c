namespace Sproutmere;

/// <summary>The stages in the order in which they are played, as designers wrote them.</summary>
public sealed class SprinklerScrambleRepository(ChapterRepository campaign, EnemyRepository enemies, PlaceableSettingsRepository placeables)
{
    private const string StageFile = "scramble.csv";
    private const string WaveFile = "scramble-waves.csv";

    private SprinklerScrambleLevelDefinition[] _levels;
    private SprinklerScrambleSettings _settings;

    /// <summary>Heroes who may fight at once.</summary>
    public int MaxSoldierCount => (_settings ??= SprinklerScrambleSettings.Read()).MaxSoldierCount;

    /// <summary>Read when somebody looks at them for the first time, because most starts of the game don't need them.</summary>
    public IReadOnlyList<SprinklerScrambleLevelDefinition> Levels => _levels ??= ReadLevels();

    internal static IEnumerable<ContentFault> FindFaults()
    {
        var waves = Table.Read<WaveRow>(WaveFile).ToLookup(wave => wave.Level);
        return Table.Read<SprinklerScrambleRow>(StageFile).SelectMany((stage, index) =>
            StageCheck.FindFaults(stage, index + 1, [.. waves[stage.Level]], $"data/{StageFile}", $"data/{WaveFile}"));
    }

    private SprinklerScrambleLevelDefinition[] ReadLevels()
    {
        var waves = Table.Read<WaveRow>(WaveFile).ToLookup(wave => wave.Level);
        return [.. Table.Read<SprinklerScrambleRow>(StageFile).Select(level => new SprinklerScrambleLevelDefinition(
            level.Level, level.PlayerLevel, level.Title, level.Hint,
            new(level.ToLayout(level.World), level.ToStage(campaign.Settings, waves[level.Level], enemies, placeables)),
            level.CompletionRewards, level.BlitzRewards))];
    }
}

/// <summary>What all stages share: "data/scramble.json", if there is one.</summary>
public sealed record SprinklerScrambleSettings
{
    [AtLeast(1)] public int MaxSoldierCount { get; init; } = 20; // heroes who may fight at once

    public static SprinklerScrambleSettings Read() => Settings.Read<SprinklerScrambleSettings>("scramble");
}

/// <param name="levelId">What saved games call it, so it never changes.</param>
/// <param name="playerLevel">For which it is made.</param>
/// <param name="hint">What the player has to do.</param>
/// <param name="completionRewards">For the first win.</param>
/// <param name="blitzRewards">For each repetition without a battle; the same if there are none.</param>
public sealed record SprinklerScrambleLevelDefinition(
    int levelId, int playerLevel, LocalizationKey title, LocalizationKey hint, LevelData levelData,
    IReadOnlyList<RewardData> completionRewards, IReadOnlyList<RewardData> blitzRewards)
{
    /// <summary>The sprinkler that the stage is about.</summary>
    public SprinklerType Sprinkler => levelData.layout.farms[0].sprinklers[0].type;
}

/// <summary>A row of "data/scramble.csv". Its waves stand in "data/scramble-waves.csv".</summary>
internal sealed record SprinklerScrambleRow : StageRow
{
    [AtLeast(1)] public int PlayerLevel { get; init; } = 1;
    public LocalizationKey Title { get; init; }
    public LocalizationKey Hint { get; init; }

    /// <summary>One of content/art/board/world.json.</summary>
    public string World { get; init; } = "meadow";
    public Rewards CompletionRewards { get; init; } = [];
    public Rewards BlitzRewards { get; init; } = [];
}
