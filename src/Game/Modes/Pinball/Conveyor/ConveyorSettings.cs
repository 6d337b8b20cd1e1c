namespace Sproutmere.Pinball;

/// <summary>The second board: gates that make more of a ball, and what passes by below them. Each wave has its own.</summary>
public sealed record ConveyorSettings
{
    /// <summary>Of a run. There is one each day.</summary>
    [AtLeast(1)] public int Balls { get; init; } = 5;

    /// <summary>After the last one comes the first again.</summary>
    public IReadOnlyList<PCWaveData> Waves { get; init; } = [];

    public static ConveyorSettings Read() => Settings.Read<ConveyorSettings>("pinball-conveyor");

    public static IEnumerable<ContentFault> FindFaults()
    {
        const string file = "data/pinball-conveyor.json";
        var (waves, map) = (Read().Waves, new ConveyorMap());
        if (waves.Count == 0)
            yield return new(file, nameof(Waves), "There are none.");
        for (var i = 0; i < waves.Count; i++)
        {
            if (waves[i].gates.GroupBy(gate => gate.spawnPoint).Any(gates => gates.Count() > 1 || !map.SpawnPoints.ContainsKey(gates.Key)))
                yield return new(file, $"wave {i + 1}, gates", "Each needs a point of the map for itself.");
            if (waves[i].rewards.Count == 0 || waves[i].rewards.Any(reward => reward is not { reward.type: > 0, goal: > 0 }))
                yield return new(file, $"wave {i + 1}, rewards", "Each needs a reward and a goal.");
        }
    }
}

public sealed record PCWaveData
{
    public IReadOnlyList<PCMultiplierGateData> gates { get; init; } = [];
    public IReadOnlyList<PCRewardData> rewards { get; init; } = [];
}

/// <param name="spawnPoint">Its place on the map.</param>
/// <param name="multiplier">So many balls join the one that falls through.</param>
/// <param name="from">A gate with a speed slides from here, in units from the middle of the board.</param>
/// <param name="to">And back. If both are equal, it only slides there once, from its place.</param>
/// <param name="speed">Units a second.</param>
public sealed record PCMultiplierGateData(int spawnPoint, float multiplier, float from, float to, float speed);

/// <param name="goal">Balls that have to fall into its crates.</param>
public sealed record PCRewardData(RewardData reward, int goal);
