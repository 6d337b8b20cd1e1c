namespace Sproutmere.LuckyDefense;

/// <summary>A level: who comes in its waves, and what they bring.</summary>
public sealed record LevelData
{
    /// <summary>The ground: one of the fields in content/art/tower.</summary>
    public string World { get; init; } = "meadow";

    /// <summary>With so many enemies alive the level is lost. 0 for no limit.</summary>
    [AtLeast(0)] public int MaxEnemyCount { get; init; } = 40;

    [AtLeast(0)] public int StartCoin { get; init; } = 110;

    /// <summary>Coins for each enemy that falls.</summary>
    [AtLeast(0)] public int DefaultEnemyPerCoinGain { get; init; } = 14;

    /// <summary>So often a boss loses the coins of a small enemy while he is being hit. He draws all blows, and nobody else falls meanwhile.</summary>
    [AtLeast(0)] public int BossCoinDrops { get; init; } = 4;

    /// <summary>Diamonds for each boss.</summary>
    [AtLeast(0)] public int BossEnemyPerDiamondGain { get; init; } = 1;

    public float LevelHealthMultiplier { get; init; } = 1.1f;
    public float LevelMoveSpeedMultiplier { get; init; } = 1.02f;
    public float LevelBossHealthMultiplier { get; init; } = 1.1f;
    public float LevelBossMoveSpeedMultiplier { get; init; } = 1;

    /// <summary>In place of those of all levels, if there are any.</summary>
    /// <inheritdoc cref="LevelRepository.WaveMultipliers"/>
    [AtLeast(0.01)] public IReadOnlyList<float> WaveMultipliers { get; init; } = [];

    /// <inheritdoc cref="WaveMultipliers"/>
    [AtLeast(0.01)] public IReadOnlyList<float> WaveBossMultipliers { get; init; } = [];

    /// <summary>Who is the boss here. He stands on the map.</summary>
    public SoldierType Boss { get; init; }

    /// <summary>For the first win.</summary>
    public RewardData MainMenuReward { get; init; }

    /// <summary>After so many waves comes one of the <see cref="KeptRewards"/>, which the player gets when he is back on the map.</summary>
    [AtLeast(0)] public int WaveRewardInterval { get; init; } = 5;

    public IReadOnlyList<RewardData> KeptRewards { get; init; } = [];

    /// <summary>For whoever has earned none of them.</summary>
    public RewardData FallbackReward { get; init; } = RewardData.Of(CurrencyType.SeedToken, 8);

    public IReadOnlyList<WaveData> Waves { get; init; } = [];

    /// <summary>Whether the reward of a wave waits on the map.</summary>
    /// <param name="wave">Counted from 1.</param>
    public bool IsRewardKept(int wave) => WaveRewardInterval > 0 && wave % WaveRewardInterval == 0;

    /// <inheritdoc cref="IsRewardKept"/>
    public WaveDifficulty GetDifficulty(int wave)
    {
        const float easy = 0.4f, hard = 0.8f; // share of the waves before
        var share = (wave - 1f) / Waves.Count;
        return share < easy ? WaveDifficulty.Easy : share < hard ? WaveDifficulty.Normal : WaveDifficulty.Hard;
    }
}

/// <summary>Enemies who come one after the other.</summary>
public sealed record WaveData(IReadOnlyList<SpawnInfo> SpawnInfos)
{
    /// <summary>Everybody who comes, with the seconds before him.</summary>
    public IReadOnlyList<(SoldierType Enemy, float Delay)> Spawns { get; } =
        [.. SpawnInfos.SelectMany(group => Enumerable.Repeat((group.Enemy, group.Delay), group.Count))];

    /// <summary>"6xFarmer@1;HeavyFarmer@2": six farmers, one second before each, and a heavy farmer two seconds later.</summary>
    public static WaveData Parse(string text) => new([.. text.Split(';').Select(SpawnInfo.Parse)]);
}

/// <param name="Delay">Seconds before each of them.</param>
public sealed record SpawnInfo(SoldierType Enemy, int Count, float Delay)
{
    public static SpawnInfo Parse(string text)
    {
        var (enemies, delay) = text.SplitIn('@');
        var (count, name) = char.IsDigit(enemies[0]) ? enemies.SplitIn('x') : ("1", enemies);
        return new(Written.Kind<SoldierType>(name), ShortForm.Number(count), ShortForm.Amount(delay));
    }
}

public enum WaveDifficulty
{
    Easy = 0,
    Normal = 1,
    Hard = 2,
}
