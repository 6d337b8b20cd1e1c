namespace Sproutmere;

/// <summary>A feature that opens at some level: a row of "data/features.csv". Features are announced in the order of the rows.</summary>
public sealed record FeatureUnlockData
{
    [RowKey] public GameFeature feature { get; init; }

    /// <summary>The player's level. Side modes have it in their own settings.</summary>
    [AtLeast(0)] public int? unlockAtLevel { get; init; }

    /// <summary>A picture of content/art/icons.</summary>
    public string icon { get; init; } = "";

    public LocalizationKey nameKey { get; init; }

    /// <summary>The tab of the menu that leads to it. If undefined, a <see cref="FeatureUnlockTarget"/> does.</summary>
    public TabContentType popupTarget { get; init; }

    public Picture Icon => Art.Get($"icons/{icon}");
}

public sealed class FeatureUnlockRepository
{
    public IReadOnlyList<FeatureUnlockData> Features { get; } = Table.Read<FeatureUnlockData>("features.csv");

    /// <summary>Null if there is no such feature.</summary>
    public FeatureUnlockData Get(GameFeature feature) => Features.FirstOrDefault(data => data.feature == feature);

    public static IEnumerable<ContentFault> FindFaults()
    {
        const string file = "data/features.csv";
        FirstLevels.Read();
        var features = new FeatureUnlockRepository().Features;
        return
        [
            .. from feature in Enum.GetValues<GameFeature>().Except([GameFeature.None, .. features.Select(data => data.feature)])
                select new ContentFault(file, $"{feature}", "It has no row."),
            .. from data in features
                where !Art.Exists($"icons/{data.icon}")
                select new ContentFault(file, $"{data.feature}, icon", $"There is no picture 'icons/{data.icon}'."),
        ];
    }
}
