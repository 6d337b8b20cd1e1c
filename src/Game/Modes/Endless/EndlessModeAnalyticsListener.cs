using Sproutmere;

namespace TobHelper;

public sealed class EndlessModeAnalyticsListener(
    IStorage storage, Analytics analytics, AnalyticsCollectors collectors, ChapterManager chapterManager, EndlessManager manager,
    EndlessMatchController match, EndlessDeck deck, DeckManager deckManager, BattleStats stats, SignalBus signalBus)
    : StagedModeAnalyticsListener(analytics, collectors, chapterManager, stats, signalBus)
{
    protected override string ModeName => "RereDiridovo";
    protected override int StageId => manager.ActiveStageIndex + 1;
    protected override ref int Attempt => ref storage.Data.analytics.endlessMode.attempt;

    // There is no last wave to come closer to and no break between two, and the player fights with other cards than those of his deck.
    protected override EndRunInfo Describe(EndRunInfo run) => run with
    {
        percent_completed = 1 - match.RemainingTime / match.Settings.timeToSurvive,
        damage_sprinklers = Stats.SprinklerDamage,
        player_power = (int)deck.Cards.Select(deckManager.GetStrength).DefaultIfEmpty().Average(),
    };
}
