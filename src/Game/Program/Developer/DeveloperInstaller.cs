namespace Sproutmere;

/// <summary>What only those who make the game have. A start without <c>--developer</c> has none of it.</summary>
public sealed class DeveloperInstaller : IInstaller
{
    public void Install(Bindings bindings)
    {
        bindings.Single<DeveloperKeys>();
        bindings.Single<DebugController>();
        bindings.Single<MetricsLog>();
        bindings.Single(() => new LevelTables(Path.Combine(AppFolders.Content, "data")));
        bindings.Single<LevelDesk>();

        // In the order in which the panel shows them
        bindings.Single<DeveloperTools>();
        bindings.Single<GameManagerListener>();
        bindings.Single<PerkCheats>();
        bindings.Single<LevelDebugger>();
        bindings.Single<CardManagerDebugger>();
        bindings.Single<RewardCheats>();
        bindings.Single<EnergyCheats>();
        bindings.Single<DailyCheats>();
        bindings.Single<PassCheats>();
        bindings.Single<OfferCheats>();
        bindings.Single<ModeCheats>();
        bindings.Single<PinballEditorDebugger>();
        bindings.Single<LuckyRollEditorDebugger>();
        bindings.Single<LuckyDefenseEditorDebugger>();
        bindings.Single<AccountCheats>();
        bindings.Single<Slack>();
    }
}
