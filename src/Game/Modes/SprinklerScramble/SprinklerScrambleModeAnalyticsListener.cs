namespace TobHelper;

/// <summary>Reports each battle of the mode: its beginning and its end.</summary>
public sealed class SprinklerScrambleModeAnalyticsListener(
    IStorage storage, Analytics analytics, AnalyticsCollectors collectors, ChapterManager chapterManager, SprinklerScrambleManager manager,
    BattleStats stats, SignalBus signalBus) : IInitializable
{
    private SprinklerScrambleModeAnalyticsStorage Saved => storage.Data.analytics.sprinklerScrambleMode;

    private string MissionId => $"SprinklerScramble_{manager.CurrentLevel.levelId}";

    private ProgressionContextInfo Context => collectors.Progression.GetInfo(manager.CurrentLevel.levelId, chapterId: 0);

    public void Initialize()
    {
        Saved.attempt++;
        signalBus.Subscribe<StageEndedSignal>(OnStageEnded);

        var extra = collectors.Loadout.GetInfo().ToDictionary();
        extra["level_id"] = chapterManager.EndlessLevelIndex;
        Context.AddTo(extra);
        analytics.MissionStarted(new(MissionId, extra));
    }

    private void OnStageEnded(StageEndedSignal signal)
    {
        var run = stats.Describe(signal, chapterManager.EndlessLevelIndex, Saved.attempt, Context).ToDictionary();
        if (signal.win)
        {
            analytics.MissionCompleted(new(MissionId, run));
            Saved.attempt = 0;
        }
        else
            analytics.MissionFailed(new(MissionId, run));
    }
}
