namespace TobHelper;

/// <summary>Reports how long players stay and how far they come: each milestone once in the life of a farm.</summary>
public sealed class AttributionEventsTracker(IStorage storage, Analytics analytics, SignalBus signalBus, GameLoop loop)
    : IInitializable, ITickable
{
    private static readonly int[] RETENTION_MILESTONES = [1, 3, 7, 14, 30, 60]; // days
    private static readonly int[] REWARDED_AD_MILESTONES = [1, 2, 3, 4, 5, .. Steps(10, 200, 10)];
    private static readonly int[] INTERSTITIAL_MILESTONES = [1, 2, 3, 4, .. Steps(5, 30, 5), .. Steps(40, 200, 10)];
    private static readonly int[] SESSION_TIME_MILESTONES = [5, .. Steps(10, 100, 10)]; // minutes
    private static readonly int[] LEVEL_MILESTONES =
        [.. Steps(1, 20, 1), .. Steps(30, 100, 10), 125, 150, 175, 200, 250, 300, 400, 500, 750, 1000];

    private float _secondsOfMinute;
    private int _sessionMinutes;

    private AnalyticsStorage Saved => storage.Data.analytics;

    public void Initialize()
    {
        signalBus.Subscribe<LevelAchievedSignal>(OnLevelAchieved);
        if (!Saved.attributionEventsInitialized)
            Begin();

        var days = loop.Clock.Today.DayNumber - Saved.attributionEventsInitializedOn.DayNumber;
        Report(RETENTION_MILESTONES, ref Saved.highestRetentionDaySent, LastOf(RETENTION_MILESTONES, days), day => analytics.RetentionDX(new(day)));
    }

    public void Tick()
    {
        _secondsOfMinute += loop.Time.UnscaledDelta;
        if (_secondsOfMinute < 60)
            return;

        _secondsOfMinute -= 60;
        _sessionMinutes++;
        Report(SESSION_TIME_MILESTONES, ref Saved.highestSessionMinutesSent, LastOf(SESSION_TIME_MILESTONES, _sessionMinutes),
            minutes => analytics.SessionTimeX(new(minutes)));
    }

    public void RecordLevelAchieved(int level) =>
        Report(LEVEL_MILESTONES, ref Saved.highestLevelAchieved, level, reached => analytics.LevelAchievedX(new(reached)));

    public void RecordRewardedAdWatched() => Report(
        REWARDED_AD_MILESTONES, ref Saved.rewardedAdsWatched, Saved.rewardedAdsWatched + 1, count => analytics.RVWatchedX(new(count)));

    public void RecordInterstitialWatched() => Report(
        INTERSTITIAL_MILESTONES, ref Saved.interstitialsWatched, Saved.interstitialsWatched + 1, count => analytics.ISWatchedX(new(count)));

    private static IEnumerable<int> Steps(int first, int last, int step) =>
        Enumerable.Range(0, (last - first) / step + 1).Select(number => first + number * step);

    private static int LastOf(int[] milestones, int now) => Array.FindLast(milestones, milestone => milestone <= now);

    // For farms that are older than these reports, past milestones are not reported.
    private void Begin()
    {
        var level = Math.Max(1, storage.Data.chapters.endlessLevelIndex);
        Saved.attributionEventsInitialized = true;
        Saved.attributionEventsInitializedOn = loop.Clock.Today;
        Saved.highestLevelAchieved = storage.Data.firstLaunch ? 0 : level;
        RecordLevelAchieved(level);
    }

    private void OnLevelAchieved(LevelAchievedSignal signal) => RecordLevelAchieved(signal.level);

    /// <summary>Reports all milestones between what was reached before and what is reached now.</summary>
    private void Report(int[] milestones, ref int reached, int now, Action<int> report)
    {
        if (now <= reached)
            return;

        var before = reached;
        reached = now;
        storage.SaveSoon();
        foreach (var milestone in milestones)
        {
            if (milestone > before && milestone <= now)
                report(milestone);
        }
    }
}

public sealed class AnalyticsStorage
{
    public bool attributionEventsInitialized;

    /// <summary>The local day from which days are counted.</summary>
    public DateOnly attributionEventsInitializedOn;
    public int rewardedAdsWatched;
    public int interstitialsWatched;
    public int highestRetentionDaySent;
    public int highestSessionMinutesSent;
    public int highestLevelAchieved;
    public DefaultModeAnalyticsStorage defaultMode = new();
    public SprinklerScrambleModeAnalyticsStorage sprinklerScrambleMode = new();
    public EndlessModeAnalyticsStorage endlessMode = new();
    public PvPModeAnalyticsStorage pvpMode = new();
    public LuckyDefenseAnalyticsStorage luckyDefense = new();
}

public sealed class PvPModeAnalyticsStorage
{
    /// <summary>All matches.</summary>
    public int attemptCount;

    /// <summary>Those of the day of the last one.</summary>
    public int attemptCountDaily;
    public DateOnly lastAttemptAt;
}

public sealed class DefaultModeAnalyticsStorage
{
    /// <summary>Battles since the last win.</summary>
    public int attempt;
}

public sealed class SprinklerScrambleModeAnalyticsStorage
{
    /// <inheritdoc cref="DefaultModeAnalyticsStorage.attempt"/>
    public int attempt;
}

public sealed class EndlessModeAnalyticsStorage
{
    /// <inheritdoc cref="DefaultModeAnalyticsStorage.attempt"/>
    public int attempt;
}

public sealed class LuckyDefenseAnalyticsStorage
{
    /// <inheritdoc cref="DefaultModeAnalyticsStorage.attempt"/>
    public int attempt;
}

partial class Data
{
    [ChangesWithTime] public AnalyticsStorage analytics = new();
}
