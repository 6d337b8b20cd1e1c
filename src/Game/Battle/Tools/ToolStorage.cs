namespace TobHelper;

/// <summary>How many uses of a tool the player has.</summary>
public abstract class ToolStorage
{
    /// <summary>The first use, which is free, is still to come.</summary>
    public bool isFirst = true;

    public int amount = 1;

    /// <summary>Uses in the present level.</summary>
    public int usedCount;
}

public sealed class HammerStorage : ToolStorage;

public sealed class ShovelStorage : ToolStorage;

partial class Data
{
    public HammerStorage hammer = new();
    public ShovelStorage shovel = new();
}
