namespace TobHelper;

public sealed class ChestStorage
{
    /// <summary>Packs that the player has not opened yet, the oldest first.</summary>
    public List<PendingReward> unopened = [];
}

partial class Data
{
    public ChestStorage chests = new();
}
