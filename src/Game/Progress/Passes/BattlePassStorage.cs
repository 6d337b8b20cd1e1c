namespace TobHelper;

/// <summary>How far the player has come on a pass.</summary>
public sealed class BattlePassStorage
{
    public int currentXp;

    /// <summary>Indices of steps.</summary>
    public List<int> claimedFreeLevels = [];

    /// <summary>Local time. The zero date until somebody has looked at the pass.</summary>
    public DateTime cycleStartDate;
}
