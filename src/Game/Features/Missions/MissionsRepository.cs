namespace Sproutmere;

/// <summary>Which missions there are, and what they bring.</summary>
public sealed record MissionsRepository
{
    /// <summary>The player's level from which on there are missions.</summary>
    [AtLeast(1)] public int RequiredLevelForMissions { get; init; } = 5;

    /// <summary>What a mission is worth that says nothing else. Enough of these points bring a reward.</summary>
    [Between(1, MissionSave.MostPoints)] public int RewardMissionPoint { get; init; } = 20;

    /// <summary>How many missions a set has that is drawn from the pool.</summary>
    [AtLeast(1)] public int MissionCountForPooledSets { get; init; } = 5;

    /// <summary>After the last set the first one follows again. Otherwise missions are drawn from the pool then.</summary>
    public bool CircularityEnabled { get; init; }

    public MissionPlan Daily { get; init; } = new();
    public MissionPlan Weekly { get; init; } = new();

    /// <summary>How each kind of mission is shown.</summary>
    public IReadOnlyList<MissionResources> Resources { get; private init; } = [];

    public static MissionsRepository Read() =>
        Settings.Read<MissionsRepository>("missions") with { Resources = Table.Read<MissionResources>("missions.csv") };

    public static IEnumerable<ContentFault> FindFaults()
    {
        var repository = Read();
        foreach (var row in repository.Resources.Where(row => !Art.Exists($"icons/{row.icon}")))
            yield return new("data/missions.csv", $"{row.type}, icon", $"There is no picture 'icons/{row.icon}'.");
        foreach (var (name, plan) in new[] { ("Daily", repository.Daily), ("Weekly", repository.Weekly) })
        {
            foreach (var fault in repository.FindFaults(plan, name))
                yield return fault;
        }
    }

    /// <summary>Null for an unknown kind.</summary>
    public MissionResources GetResources(MissionType type) => Resources.FirstOrDefault(row => row.type == type);

    private IEnumerable<ContentFault> FindFaults(MissionPlan plan, string name)
    {
        const string file = "data/missions.json";
        var types = plan.Sets.Append(plan.Pool).SelectMany(set => set).Select(mission => mission.type).Distinct();
        foreach (var type in types.Where(type => GetResources(type) == null))
            yield return new(file, $"{name}, {type}", "It has no row in missions.csv.");
        if (plan.Pool.DistinctBy(mission => mission.type).Count() < MissionCountForPooledSets)
            yield return new(file, $"{name}.Pool", $"It needs at least {MissionCountForPooledSets} kinds of missions.");
        if (plan.RewardSets.Count == 0)
        {
            yield return new(file, $"{name}.RewardSets", "The missions bring no rewards.");
            yield break;
        }

        foreach (var (place, set) in plan.Sets.Select((set, i) => ($"Sets[{i}]", set)).Append(("Pool", plan.Pool)))
        {
            if (set.DistinctBy(mission => (mission.type, mission.goal)).Count() < set.Count)
                yield return new(file, $"{name}.{place}", "Two missions of one kind need different goals.");
            var drawn = place == "Pool" // one of each kind, and at worst those that are worth the least
                ? set.OrderBy(GetPoints).DistinctBy(mission => mission.type).Take(MissionCountForPooledSets)
                : set;
            if (drawn.Sum(GetPoints) < MissionPlan.StepBetweenGoals * plan.RewardSets.Max(rewards => rewards.Count))
                yield return new(file, $"{name}.{place}", "It brings too few points for the rewards.");
            if (set.Any(mission => GetPoints(mission) is < 0 or > MissionSave.MostPoints))
                yield return new(file, $"{name}.{place}", $"A mission is worth 0 to {MissionSave.MostPoints} points.");
        }

        int GetPoints(MissionData mission) => mission.rewardMissionPoint ?? RewardMissionPoint;
    }
}

/// <summary>The missions of all days, or of all weeks.</summary>
public sealed record MissionPlan
{
    public const int StepBetweenGoals = 5; // points

    /// <summary>Those of the first days. Later ones are drawn from the pool.</summary>
    public IReadOnlyList<IReadOnlyList<MissionData>> Sets { get; init; } = [];

    public IReadOnlyList<MissionData> Pool { get; init; } = [];

    /// <summary>Those of each day in turn, one after another for ever more points.</summary>
    public IReadOnlyList<Rewards> RewardSets { get; init; } = [];

    /// <param name="index">The number of the day or week, from 0.</param>
    public Rewards GetRewards(int index) => RewardSets[index % RewardSets.Count];

    /// <summary>
    /// The points for each reward: equal parts of all points, on multiples of five. The last one doesn't need all points.
    /// </summary>
    public static int[] GetRewardGoals(int rewards, int totalPoints)
    {
        var goals = new int[rewards];
        var previous = 0;
        for (var i = 0; i < goals.Length; i++)
        {
            var part = (float)totalPoints / (goals.Length + 1) * (i + 1);
            var goal = StepBetweenGoals * (int)MathF.Round(part / StepBetweenGoals);
            var highest = totalPoints - StepBetweenGoals * (goals.Length - 1 - i); // leaves room for those that follow
            goals[i] = previous = Math.Max(previous + StepBetweenGoals, Math.Min(goal, highest));
        }

        return goals;
    }
}

/// <param name="rewardMissionPoint">Null if it is worth as much as most.</param>
public readonly record struct MissionData(MissionType type, int goal, int? rewardMissionPoint)
{
    /// <summary>"KillEnemies=50": 50 enemies. "KillEnemies=50+30": it is worth 30 points.</summary>
    public static MissionData Parse(string text)
    {
        var (type, rest) = text.SplitIn('=');
        var (goal, points) = rest.SplitIn('+');
        return new(Written.Kind<MissionType>(type), ShortForm.Number(goal), points == "" ? null : ShortForm.Number(points));
    }
}

/// <summary>How a kind of mission is shown: a row of "data/missions.csv".</summary>
public sealed record MissionResources
{
    [RowKey] public MissionType type { get; init; }
    public LocalizationKey textKey { get; init; }

    /// <summary>A picture of content/art/icons.</summary>
    public string icon { get; init; } = "";
}
