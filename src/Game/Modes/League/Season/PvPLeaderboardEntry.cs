namespace Sproutmere;

/// <summary>Somebody in the ranking.</summary>
public readonly record struct PvPLeaderboardEntry(string name, Picture avatar, int cupAmount, bool isPlayer = false);
