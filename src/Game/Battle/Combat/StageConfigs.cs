namespace TobHelper;

/// <summary>What a stage says about its farms and all its enemies.</summary>
public sealed record StageConfigs
{
    /// <summary>Of each farm.</summary>
    public int baseHealth { get; init; } = 600;

    public int enemyLevel { get; init; } = 1;
}

/// <summary>What each further reroll of an offer costs. The last price holds for all that follow.</summary>
public sealed record RerollSettings
{
    public IReadOnlyList<int> softCosts { get; init; } = [6, 12, 24]; // coins
    public IReadOnlyList<int> hardCosts { get; init; } = [20, 30, 50]; // gems
}
