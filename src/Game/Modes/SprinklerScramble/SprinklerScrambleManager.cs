namespace Sproutmere;

/// <summary>The mode as the menu and the battle know it.</summary>
public sealed class SprinklerScrambleManager(
    SprinklerScrambleRepository repository, IStorage storage, Clock clock, SideModeConfigService rules, FeatureUnlockManager features,
    RewardManager rewards, GameManager game, GameModesEnergyManager energy, SignalBus signalBus)
    : StagedGameMode(storage, clock, rules, features, rewards, game, energy, signalBus), IInitializable
{
    public override GameMode Mode => GameMode.SprinklerScramble;
    public override GameFeature Feature => GameFeature.SprinklerScramble;
    public override Scenes Scene => Scenes.SprinklerScrambleScene;
    public override ResourceFrom ResourceSource => ResourceFrom.SprinklerScramble;
    public override int StageCount => repository.Levels.Count;
    public override int? EnemyLevel => CurrentLevel.levelData.stageSettings.EnemyLevel;
    public override string World => CurrentLevel.levelData.layout.background;

    /// <summary>The stage that is played.</summary>
    public SprinklerScrambleLevelDefinition CurrentLevel => repository.Levels[ActiveStageIndex];

    public void Initialize() => ImportOlderSave();

    public override int GetPlayerLevel(int index) => repository.Levels[index].playerLevel;

    protected override int GetKey(int index) => repository.Levels[index].levelId;

    protected override string GetTitle(int index) => LocalizationService.Get(repository.Levels[index].title);

    protected override IReadOnlyList<RewardData> GetWrittenRewards(int index) => repository.Levels[index].completionRewards;

    protected override IReadOnlyList<RewardData> GetWrittenBlitzRewards(int index) => repository.Levels[index].blitzRewards;

    // Older versions had a record of their own for this mode. If it can't be read now, the next start tries again.
    private void ImportOlderSave()
    {
        var (modes, old) = (Storage.Data.gameModes, Storage.Data.sprinklerScramble);
        if (modes.isSprinklerProgressImported)
            return;

        try
        {
            var completed = old.levels.Where(level => level is { isCompleted: true }).ToArray();
            if (completed.Length > 0)
            {
                var save = modes.Get(Mode);
                (save.blitzChance, save.blitzUpdatedAt) = (old.currentBlitzChance, old.blitzStartedAt);
                foreach (var level in completed.Where(level => repository.Levels.Any(known => known.levelId == level.levelId)))
                    modes.SetCompleted(Mode, level.levelId);
            }

            modes.isSprinklerProgressImported = true;
            Storage.SaveSoon();
            TobLogger.LogAlways($"Imported {completed.Length} completed Sprinkler Scramble level(s) into {nameof(GameModesStorage)}.");
        }
        catch (Exception fault)
        {
            TobLogger.LogAlways($"{nameof(SprinklerScrambleManager)} progress import failed: {fault}");
        }
    }
}
