namespace TobHelper;

/// <summary>The settings of a stage for its farms and enemies.</summary>
public sealed record StageConfigs
{
    /// <summary>Of each farm.</summary>
    public int baseHealth { get; init; } = 600;

    public int enemyLevel { get; init; } = 1;
}

/// <summary>The prices of rerolls in one offer. The last one also applies to all further rerolls.</summary>
public sealed record RerollSettings
{
    public IReadOnlyList<int> softCosts { get; init; } = [6, 12, 24]; // coins
    public IReadOnlyList<int> hardCosts { get; init; } = [20, 30, 50]; // gems
}
