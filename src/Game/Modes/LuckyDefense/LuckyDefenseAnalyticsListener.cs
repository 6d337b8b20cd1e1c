namespace Sproutmere.LuckyDefense;

/// <summary>Reports each battle: its beginning and its end.</summary>
public sealed class LuckyDefenseAnalyticsListener(
    IStorage storage, Analytics analytics, ChapterManager chapterManager, LevelManager level, WaveManager waves, EnemyManager enemies,
    SummonManager summons, LuckyDefenseDailyWinRewardManager dailyWins, GameLoop loop) : IInitializable
{
    private const string Mode = "lucky_defense";
    private const int MaxWavesCompleted = 5; // that reports tell of

    private readonly Dictionary<string, int> _heroesMaxLevel = [];
    private readonly Dictionary<string, int> _heroMerges = [];
    private readonly List<float> _waveHpEnd = []; // how much room was left for enemies, from 0 to 1
    private double _startedAt;

    private string MissionId => $"{Mode}_{level.CurrentLevel + 1}";

    private ref int Attempt => ref storage.Data.analytics.luckyDefense.attempt;

    public void Initialize()
    {
        level.LevelEnding += OnLevelEnding;
        waves.WaveCompleted += OnWaveCompleted;
        summons.HeroAdded += hero => NoteRank($"{hero.SoldierType}", hero.Rank);
        summons.HeroMerged += (type, rank) =>
        {
            _heroMerges[$"{type}"] = _heroMerges.GetValueOrDefault($"{type}") + 1;
            NoteRank($"{type}", rank);
        };

        _startedAt = loop.Time.Seconds;
        Attempt++;
        analytics.MissionStarted(new(MissionId, new()
        {
            ["mode"] = Mode,
            ["level_id"] = chapterManager.EndlessLevelIndex,
            ["scale_hp"] = 1f,
            ["scale_speed"] = 1f,
        }));
    }

    private void OnWaveCompleted()
    {
        var most = level.Data.MaxEnemyCount;
        if (_waveHpEnd.Count < MaxWavesCompleted)
            _waveHpEnd.Add(most < 1 ? 1 : Math.Clamp(1 - (float)enemies.CurrentEnemyCount.Value / most, 0, 1));
    }

    // The last wave is counted, and the rewards of the win aren't settled yet.
    private void OnLevelEnding(LuckyDefenseLevelResult result)
    {
        var isWon = result == LuckyDefenseLevelResult.Success;
        var fields = new Dictionary<string, object>
        {
            ["mode"] = Mode,
            ["level_id"] = chapterManager.EndlessLevelIndex,
            ["waves_completed"] = _waveHpEnd.Count,
            ["daily_win_granted"] = isWon && dailyWins.CanRecordLevelWin,
            ["attempt_number"] = Attempt,
            ["duration_sec"] = (int)(loop.Time.Seconds - _startedAt),
            ["heroes_max_level"] = _heroesMaxLevel,
            ["hero_merges"] = _heroMerges,
            ["wave_hp_end"] = _waveHpEnd,
        };
        if (isWon)
        {
            analytics.MissionCompleted(new(MissionId, fields));
            Attempt = 0;
        }
        else
            analytics.MissionFailed(new(MissionId, fields));
    }

    private void NoteRank(string hero, int rank) => _heroesMaxLevel[hero] = Math.Max(rank, _heroesMaxLevel.GetValueOrDefault(hero));
}
