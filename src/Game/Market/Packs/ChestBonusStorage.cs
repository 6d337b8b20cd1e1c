namespace TobHelper;

public sealed class ChestBonusStorage
{
    public int usedToday;

    /// <summary>The local day on which these were used.</summary>
    public DateOnly lastResetLocalDate;

    public int impressionsWithoutClaim;
}

partial class Data
{
    public ChestBonusStorage chestBonus = new();
}
