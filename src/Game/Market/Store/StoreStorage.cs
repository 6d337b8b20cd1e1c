namespace TobHelper;

public sealed class StoreStorage
{
    public decimal money;

    /// <summary>The local day up to which the player got it.</summary>
    public DateOnly lastPocketMoney;
}

partial class Data
{
    public StoreStorage store = new();
}
