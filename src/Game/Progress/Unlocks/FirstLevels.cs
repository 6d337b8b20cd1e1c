namespace Sproutmere;

/// <summary>
/// The player's level from which on smaller parts of the game appear: "data/features.json". What is announced when it opens stands
/// in "data/features.csv".
/// </summary>
public sealed record FirstLevels
{
    /// <summary>Gems and skip-its in battle, and other cards for gems.</summary>
    [AtLeast(1)] public int BattleGems { get; init; } = 3;

    [AtLeast(1)] public int GameSpeed { get; init; } = 3;

    [AtLeast(1)] public int BattlePass { get; init; } = 1;

    /// <summary>Heroes can grow right after a defeat. A lesson in the menu teaches it before.</summary>
    [AtLeast(1)] public int UpgradeAfterDefeat { get; init; } = 3;

    /// <summary>
    /// More for an ad where nobody asked for it: of packs, perks and daily rewards, and on the map. A beginner doesn't know yet what it
    /// is good for.
    /// </summary>
    [AtLeast(1)] public int AdOffers { get; init; } = 7;

    public static FirstLevels Read() => Settings.Read<FirstLevels>("features");
}
