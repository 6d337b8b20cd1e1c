namespace Sproutmere;

/// <summary>The side modes on the menu, and their rules.</summary>
public sealed record GameModeSettings
{
    public IReadOnlyList<GameModeData> GameModes { get; init; } = [];
    public Dictionary<GameMode, SideModeSettings> Rules { get; init; } = [];

    public static GameModeSettings Read() => Settings.Read<GameModeSettings>("modes");

    public static IEnumerable<ContentFault> FindFaults() =>
        from card in Read().GameModes
        from picture in (string[])[card.Background, card.ModeBackground, card.Icon]
        where !File.Exists(Path.Combine(AppFolders.Content, "art", picture + ".svg"))
        select new ContentFault("data/modes.json", $"{card.GameMode}", $"There is no picture '{picture}'.");
}

/// <summary>The card of a mode.</summary>
public sealed record GameModeData
{
    public GameMode GameMode { get; init; }
    public LocalizationKey Title { get; init; }
    public LocalizationKey InfoDescription { get; init; }
    public string Background { get; init; }
    public string ModeBackground { get; init; }
    public string Icon { get; init; }
}

/// <param name="UnlockLevel">Of the player.</param>
/// <param name="DifficultyMultiplier">For the strength of enemies.</param>
/// <param name="BlitzCap">Rewards without a battle a day.</param>
public readonly record struct SideModeSettings(
    int UnlockLevel, int EnergyCost, float DifficultyMultiplier = 1, float FirstWinRewardMultiplier = 1,
    float BlitzRewardMultiplier = 1, int BlitzCap = 0)
{
    /// <summary>For a mode without rules: it never opens.</summary>
    public static readonly SideModeSettings UNDEFINED = new(int.MaxValue, 20);
}
