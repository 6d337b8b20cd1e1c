namespace Sproutmere;

/// <summary>The numbers of the league.</summary>
public sealed record PvPRepository
{
    private const string File = "league";

    /// <summary>Seconds to place plants in each round.</summary>
    [AtLeast(1)] public float draftTime { get; init; } = 25;

    /// <summary>Seconds to merge them afterwards.</summary>
    [AtLeast(1)] public int mergeTime { get; init; } = 8;

    /// <summary>How much faster than normal time the fights run.</summary>
    [AtLeast(0.1)] public float gameSpeed { get; init; } = 1.5f;

    /// <summary>Heroes of each player who may fight at once. With few, a merged plant is worth more than those that went into it.</summary>
    [AtLeast(1)] public int mostHeroes { get; init; } = 8;

    /// <summary>After so many seconds of a fight all plants rest, and the heroes on the field decide it.</summary>
    [AtLeast(1)] public float secondsUntilRest { get; init; } = 50;

    /// <summary>If they can't, both farms burn after so many more seconds, so that nobody fights for ever.</summary>
    [AtLeast(1)] public float secondsUntilFire { get; init; } = 25;

    /// <summary>The share of its health that a burning farm loses in a second.</summary>
    [Between(0.01, 1)] public float fireDamage { get; init; } = 0.05f;

    /// <summary>What it also loses for each plant that went into the enemies on the field.</summary>
    [Between(0, 1)] public float fireDamagePerPlant { get; init; } = 0.01f;

    /// <summary>Saved games know them by their place.</summary>
    public IReadOnlyList<string> avatars { get; init; } = [];

    /// <summary>The same for opponents. Without any, they have those of the players.</summary>
    public IReadOnlyList<string> opponentAvatars { get; init; } = [];

    /// <summary>From the lowest to the highest.</summary>
    public IReadOnlyList<PvPLeagueData> leagues { get; init; } = [];

    /// <summary>For the first win of a day, the second, and so on.</summary>
    public IReadOnlyList<RewardData> dailyWinRewards { get; init; } = [];

    public PvPLeaderboardRepository season { get; init; } = new();

    public static PvPRepository Read() => Settings.Read<PvPRepository>(File);

    public Picture GetAvatar(int index) => GetAvatar(avatars, index);

    public static Picture GetAvatar(IReadOnlyList<string> avatars, int index) =>
        Art.Get(PictureOf(avatars[index >= 0 && index < avatars.Count ? index : 0]));

    internal static IEnumerable<ContentFault> FindFaults()
    {
        var repository = Read();
        PvPOpponentNames.Read();
        return
        [
            .. FindMissing("avatars", repository.avatars),
            .. FindMissing("opponentAvatars", repository.opponentAvatars),
            .. from type in Enum.GetValues<PvPLeagueType>().Skip(1)
               where repository.leagues.ElementAtOrDefault((int)type - 1)?.type != type
               select Fault("leagues", $"{type} is not in its place."),
            .. from league in repository.leagues
               where league.rewards.Zip(league.rewards.Skip(1)).Any(pair => pair.First.threshHold >= pair.Second.threshHold)
               select Fault($"leagues, {league.type}", "The steps don't rise."),
            .. from place in Enumerable.Range(1, PvPLeaderboardManager.LEADERBOARD_PROFILE_COUNT)
               where repository.season.GetIntervalData(place) == null
               select Fault("season.intervalData", $"Nothing is said of place {place}."),
        ];
    }

    private static IEnumerable<ContentFault> FindMissing(string field, IReadOnlyList<string> faces) =>
        from face in faces
        where !Art.Exists(PictureOf(face))
        select Fault(field, $"There is no picture '{PictureOf(face)}'.");

    private static string PictureOf(string avatar) => $"icons/avatar/{avatar}";

    private static ContentFault Fault(string field, string reason) => new($"data/{File}.json", field, reason);
}

/// <summary>Whole numbers from one to another, written "20-40".</summary>
public readonly record struct WholeRange(int Least, int Most)
{
    public static WholeRange Parse(string text) => text.Split('-') is [var least, var most]
        ? new(int.Parse(least), int.Parse(most))
        : throw new FormatException($"'{text}' is not written like 20-40.");

    public bool Contains(int number) => number >= Least && number <= Most;

    public int Draw(Randomness random) => random.Range(Least, Most + 1);
}
