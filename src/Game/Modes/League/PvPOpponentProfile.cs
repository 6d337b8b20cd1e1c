namespace Sproutmere;

/// <summary>Somebody whom the player meets in the league.</summary>
public sealed record PvPOpponentProfile(string name, Picture avatar)
{
    /// <summary>Cups.</summary>
    public int crownAmount { get; init; }
    public DifficultyType difficulty { get; init; }
}
