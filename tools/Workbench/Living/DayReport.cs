namespace Sproutmere.Workbench;

/// <summary>What a day has brought. The names are those of the printed line.</summary>
public sealed class DayReport
{
    public int day;

    /// <summary>The player's, in the evening.</summary>
    public int level;

    /// <summary>Battles of the campaign.</summary>
    public int wins;
    public int tries;

    /// <summary>Levels won at the first try, and levels that were tried for the first time.</summary>
    public int firstWins;
    public int firstTries;

    /// <summary>By activity.</summary>
    public SortedDictionary<string, float> minutes = [];
}
