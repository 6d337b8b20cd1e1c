namespace TobHelper;

/// <summary>Reports each match: its beginning and its end.</summary>
public sealed class PvPModeAnalyticsListener(
    IStorage storage, Clock clock, GameLoop loop, Analytics analytics, AnalyticsCollectors collectors, ChapterManager chapterManager,
    PvPManager manager, GameModesEnergyManager energy, PvPOpponent opponent, PerkSceneManager perks, StageManager stageManager, SignalBus signalBus) : IInitializable
{
    private double _matchStartedAt;

    private PvPModeAnalyticsStorage Saved => storage.Data.analytics.pvpMode;

    private string MissionId => $"pvp_{Saved.attemptCount}";

    private string Difficulty => $"{manager.CurrentOpponentProfile.difficulty}";

    public void Initialize()
    {
        _matchStartedAt = loop.Time.Seconds;
        signalBus.Subscribe<WaveEndedSignal>(_ => TobLogger.LogAlways("WaveState -> End"));
        signalBus.Subscribe<StageEndedSignal>(OnStageEnded);
        Saved.attemptCount++;
        Saved.attemptCountDaily = clock.BeginsDay(ref Saved.lastAttemptAt) ? 1 : Saved.attemptCountDaily + 1;

        var league = (int)manager.LeagueManager.CurrentLeague;
        analytics.MissionStarted(new(MissionId, Complete(
            new PvPStartInfo(league, Difficulty, opponent.MoveSet.Name, energy.GetCurrentEnergy()).ToDictionary())));
    }

    private void OnStageEnded(StageEndedSignal signal)
    {
        TobLogger.LogAlways("StageEnded");
        var match = (PvPMatchController)stageManager.ActiveStage;
        var end = Complete(new PvPEndInfo(
            (int)(loop.Time.Seconds - _matchStartedAt), Difficulty, opponent.MoveSet.Name, PvPMatchController.MAX_LIVES - match.OpponentLives,
            perks.CountSkills(), collectors.Loadout.GetActiveInfo()).ToDictionary());
        if (signal.win)
            analytics.MissionCompleted(new(MissionId, end));
        else
            analytics.MissionFailed(new(MissionId, end));
    }

    private Dictionary<string, object> Complete(Dictionary<string, object> fields)
    {
        fields["level_id"] = chapterManager.EndlessLevelIndex;
        collectors.Progression.GetInfo(contentLevelId: 0, chapterId: 0).AddTo(fields);
        return fields;
    }
}
