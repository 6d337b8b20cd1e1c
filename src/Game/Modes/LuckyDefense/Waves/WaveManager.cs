namespace Sproutmere.LuckyDefense;

/// <summary>
/// Lets the waves come by the clock, whether or not those before them have fallen. Too many enemies at once lose the level; it is won
/// when the last wave has come and nobody is left of it.
/// </summary>
public sealed class WaveManager(
    LevelManager level, LevelRepository levels, EnemyManager enemies, LuckyDefenseManager progress, CurrencyManager currencies, RewardManager rewards, GameLoop loop)
    : IInitializable, ITickable
{
    private const float WarningThreshold = 0.8f; // share of the enemies that lose the level
    private const float CriticalThreshold = 0.9f;

    private int _spawned; // of this wave
    private float _untilSpawn; // seconds

    /// <summary>A wave is over, and its reward was given or kept.</summary>
    public event Action WaveCompleted;

    /// <summary>From 1.</summary>
    public Observable<int> CurrentWaveNumber { get; } = new(1);

    /// <summary>Seconds until the next wave, or until the last enemy of the last one.</summary>
    public float RemainingTime { get; private set; }

    /// <summary>Whether everybody of this wave has come, and the next one is about to.</summary>
    public bool IsWaitingForNext => _spawned == Wave.Spawns.Count && !IsLastWave && !level.IsLevelEnded;

    public FailWarningState WarningState
    {
        get
        {
            var share = level.Data.MaxEnemyCount > 0 && !level.IsLevelEnded ? (float)enemies.CurrentEnemyCount.Value / level.Data.MaxEnemyCount : 0;
            return share >= CriticalThreshold ? FailWarningState.Critical : share >= WarningThreshold ? FailWarningState.Warning : FailWarningState.None;
        }
    }

    private WaveData Wave => level.Data.Waves[CurrentWaveNumber.Value - 1];

    private float FirstDelayOfNext => IsLastWave ? 0 : level.Data.Waves[CurrentWaveNumber.Value].Spawns[0].Delay;

    private bool IsLastWave => CurrentWaveNumber.Value == level.Data.Waves.Count;

    public void Initialize()
    {
        enemies.CurrentEnemyCount.OnChanged += _ => CheckEnd();
        level.LevelEnding += OnLevelEnding;
        currencies.AddForLevel(CurrencyType.DefenseCoin, level.Data.StartCoin, ResourceInfo.Source(ResourceFrom.lucky_defense, "LevelStart"), isSaving: false);
        _untilSpawn = Wave.Spawns[0].Delay;
        MeasureTime();
    }

    public void Tick()
    {
        if (level.IsLevelEnded)
            return;

        RemainingTime = MathF.Max(0, RemainingTime - loop.Time.Delta);
        _untilSpawn -= loop.Time.Delta;
        while (_untilSpawn <= 0 && !level.IsLevelEnded && !(IsLastWave && _spawned == Wave.Spawns.Count))
            Spawn();
    }

    private void Spawn()
    {
        if (_spawned == Wave.Spawns.Count)
            BeginNextWave();

        var enemy = Wave.Spawns[_spawned++].Enemy;
        _untilSpawn += _spawned < Wave.Spawns.Count ? Wave.Spawns[_spawned].Delay : FirstDelayOfNext;
        enemies.Spawn(enemy, levels.GetEnemyStats(level.Data, CurrentWaveNumber.Value));
    }

    private void BeginNextWave()
    {
        CompleteWave();
        _spawned = 0;
        progress.WaveInProgress = ++CurrentWaveNumber.Value;
        MeasureTime();
    }

    // The first enemy of a later wave comes with its beginning.
    private void MeasureTime() => RemainingTime =
        Wave.Spawns.Skip(CurrentWaveNumber.Value > 1 ? 1 : 0).Sum(spawn => spawn.Delay) + FirstDelayOfNext;

    private void CompleteWave()
    {
        if (levels.GetReward(level.Data, CurrentWaveNumber.Value) is { type: not RewardType.Undefined } reward)
            Pay(reward);
        WaveCompleted?.Invoke();
    }

    private void Pay(RewardData reward)
    {
        var source = ResourceInfo.Source(ResourceFrom.lucky_defense, "WaveEnd");
        if (level.Data.IsRewardKept(CurrentWaveNumber.Value))
            level.Keep(reward);
        else if (reward.type == RewardType.Currency)
            currencies.AddForLevel(reward.currency.currency.type, reward.currency.currency.amount, source, isSaving: false);
        else
            rewards.Claim(reward, source).Forget();
    }

    private void CheckEnd()
    {
        var count = enemies.CurrentEnemyCount.Value;
        if (level.Data.MaxEnemyCount > 0 && count >= level.Data.MaxEnemyCount)
            level.CompleteLevel(LuckyDefenseLevelResult.Fail);
        else if (count == 0 && IsLastWave && _spawned == Wave.Spawns.Count)
            level.CompleteLevel(LuckyDefenseLevelResult.Success);
    }

    private void OnLevelEnding(LuckyDefenseLevelResult result)
    {
        progress.WaveInProgress = 0;
        if (result == LuckyDefenseLevelResult.Fail)
            progress.RecordBestWave(CurrentWaveNumber.Value);
        else
            CompleteWave();
    }
}

public enum FailWarningState
{
    None = 0,
    Warning = 1,
    Critical = 2,
}
