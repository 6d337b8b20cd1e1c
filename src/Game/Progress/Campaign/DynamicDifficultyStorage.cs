namespace TobHelper;

public sealed class DynamicDifficultyStorage
{
    /// <summary>Losses and revives since the last win.</summary>
    public int failCount;
}

partial class Data
{
    public DynamicDifficultyStorage dynamicDifficulty = new();
}
