namespace Sproutmere;

/// <summary>The side modes on the menu, and their rules.</summary>
public sealed record GameModeRepository
{
    public IReadOnlyList<GameModeData> GameModes { get; init; } = [];
    public Dictionary<GameMode, SideModeSettings> Rules { get; init; } = [];

    public static GameModeRepository Read() => Settings.Read<GameModeRepository>("modes");

    public static IEnumerable<ContentFault> FindFaults() =>
        from card in Read().GameModes
        from picture in (string[])[card.Icon, $"board/chapter-{card.World}-back", .. card.Figures.Where(GameModeData.IsPicture)]
        where !Art.Exists(picture)
        select new ContentFault("data/modes.json", $"{card.GameMode}", $"There is no picture '{picture}'.");
}

/// <summary>The card of a mode.</summary>
public sealed record GameModeData
{
    public GameMode GameMode { get; init; }
    public LocalizationKey Title { get; init; }
    public LocalizationKey InfoDescription { get; init; }
    public string Icon { get; init; }

    /// <summary>The scenery, and who stands in it: characters of content/art/rig, or pictures of the board.</summary>
    public string World { get; init; } = "meadow";
    public IReadOnlyList<string> Figures { get; init; } = [];

    /// <summary>Whether one of the figures is a picture.</summary>
    public static bool IsPicture(string figure) => figure.Contains('/');
}

/// <summary>The rules of a mode. Without any, it never opens.</summary>
public sealed record SideModeSettings
{
    public static readonly SideModeSettings UNDEFINED = new();

    /// <summary>Of the player.</summary>
    [AtLeast(0)] public int UnlockLevel { get; init; } = int.MaxValue;
    [AtLeast(0)] public int EnergyCost { get; init; } = 20;

    /// <summary>For the strength of enemies.</summary>
    public float DifficultyMultiplier { get; init; } = 1;
    public float FirstWinRewardMultiplier { get; init; } = 1;
    public float BlitzRewardMultiplier { get; init; } = 1;

    /// <summary>Rewards without a battle a day.</summary>
    [AtLeast(0)] public int BlitzCap { get; init; }
}
