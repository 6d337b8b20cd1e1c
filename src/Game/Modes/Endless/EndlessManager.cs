namespace Sproutmere;

/// <summary>
/// The mode as the menu and the battle know it. When a stage opens, and what it pays a second time, is the same for all modes with stages:
/// <see cref="StagedGameMode"/>.
/// </summary>
public sealed class EndlessManager(
    EndlessStageRepository repository, StageManager stageManager, IStorage storage, Clock clock, SideModeConfigService rules,
    FeatureUnlockManager features, RewardManager rewards, GameManager game, GameModesEnergyManager energy, SignalBus signalBus)
    : StagedGameMode(storage, clock, rules, features, rewards, game, energy, signalBus)
{
    public override GameMode Mode => GameMode.Endless;
    public override GameFeature Feature => GameFeature.Endless;
    public override Scenes Scene => Scenes.EndlessGameScene;
    public override ResourceFrom ResourceSource => ResourceFrom.RereDiridovo;
    public override int StageCount => repository.Stages.Count;
    public override int? EnemyLevel => (stageManager.ActiveStage as EndlessMatchController)?.GetCurrentEnemyLevel();
    public override string World => CurrentStage.layout.background;

    /// <summary>The stage that is played.</summary>
    public EndlessStageSettings CurrentStage => repository.Stages[ActiveStageIndex];

    public override int GetPlayerLevel(int index) => repository.Stages[index].playerLevel;

    protected override IReadOnlyList<RewardData> GetWrittenRewards(int index) => repository.Stages[index].winRewards;

    protected override IReadOnlyList<RewardData> GetWrittenBlitzRewards(int index) => repository.Stages[index].blitzRewards;

    protected override IReadOnlyList<RewardData> GetWrittenDefeatRewards(int index) => repository.Stages[index].failRewards;
}
