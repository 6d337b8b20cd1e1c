namespace TobHelper;

public sealed class HammerStorage
{
    /// <summary>The first use, which is free, is still to come.</summary>
    public bool isFirst = true;

    public int amount = 1;

    /// <summary>Uses in the present level.</summary>
    public int usedCount;
}

partial class Data
{
    public HammerStorage hammer = new();
}
