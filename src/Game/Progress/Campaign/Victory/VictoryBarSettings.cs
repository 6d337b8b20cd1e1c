namespace Sproutmere;

/// <summary>New things on the fields of later levels, which are announced in advance.</summary>
public sealed record VictoryBarSettings
{
    /// <summary>Nothing is announced to players below this level.</summary>
    public int firstShowLevel { get; init; } = 3;

    /// <summary>Sorted by level. All levels are above <see cref="firstShowLevel"/>.</summary>
    public IReadOnlyList<VictoryProgressBarData> datas { get; init; } = [];

    public static VictoryBarSettings Read() => Settings.Read<VictoryBarSettings>("victory-bar");

    public static IEnumerable<ContentFault> FindFaults()
    {
        const string file = "data/victory-bar.json";
        var previous = Read().firstShowLevel;
        foreach (var data in Read().datas)
        {
            if (data.targetLevel <= previous)
                yield return new(file, $"{data.title}, targetLevel", $"It must be above {previous}.");
            if (!Art.Exists(data.image))
                yield return new(file, $"{data.title}, image", $"There is no picture '{data.image}'.");
            previous = data.targetLevel;
        }
    }
}

/// <param name="targetLevel">The player's level at which it appears.</param>
public sealed record VictoryProgressBarData(int targetLevel, LocalizationKey title, string image);
