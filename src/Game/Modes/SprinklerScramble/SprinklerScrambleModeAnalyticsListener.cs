using Sproutmere;

namespace TobHelper;

public sealed class SprinklerScrambleModeAnalyticsListener(
    IStorage storage, Analytics analytics, AnalyticsCollectors collectors, ChapterManager chapterManager, SprinklerScrambleManager manager,
    BattleStats stats, SignalBus signalBus) : StagedModeAnalyticsListener(analytics, collectors, chapterManager, stats, signalBus)
{
    protected override string ModeName => "SprinklerScramble";
    protected override int StageId => manager.CurrentLevel.levelId;
    protected override ref int Attempt => ref storage.Data.analytics.sprinklerScrambleMode.attempt;
}
