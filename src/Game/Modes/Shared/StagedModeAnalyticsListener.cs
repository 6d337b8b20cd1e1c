namespace Sproutmere;

/// <summary>Reports each battle of a mode with stages: its beginning and its end.</summary>
public abstract class StagedModeAnalyticsListener(
    Analytics analytics, AnalyticsCollectors collectors, ChapterManager chapterManager, BattleStats stats, SignalBus signalBus) : IInitializable
{
    /// <summary>What reports call the mode.</summary>
    protected abstract string ModeName { get; }

    /// <summary>What reports call the stage that is played.</summary>
    protected abstract int StageId { get; }

    /// <summary>Battles of the mode since the last win, as the saved game has them.</summary>
    protected abstract ref int Attempt { get; }

    protected BattleStats Stats { get; } = stats;

    private string MissionId => $"{ModeName}_{StageId}";

    private ProgressionContextInfo Context => collectors.Progression.GetInfo(StageId, chapterId: 0);

    public void Initialize()
    {
        Attempt++;
        signalBus.Subscribe<StageEndedSignal>(OnStageEnded);

        var extra = collectors.Loadout.GetInfo().ToDictionary();
        extra["level_id"] = chapterManager.EndlessLevelIndex;
        Context.AddTo(extra);
        analytics.MissionStarted(new(MissionId, extra));
    }

    /// <summary>Changes what is counted otherwise in this mode.</summary>
    protected virtual EndRunInfo Describe(EndRunInfo run) => run;

    private void OnStageEnded(StageEndedSignal signal)
    {
        var run = Describe(Stats.Describe(signal, chapterManager.EndlessLevelIndex, Attempt, Context)).ToDictionary();
        if (signal.win)
        {
            analytics.MissionCompleted(new(MissionId, run));
            Attempt = 0;
        }
        else
            analytics.MissionFailed(new(MissionId, run));
    }
}
