namespace TobHelper;

partial class Data
{
    public LevelProgressStorage levelProgress = new();
}

/// <summary>A battle that was left in the middle, as it stood when its present wave was prepared.</summary>
public sealed partial class LevelProgressStorage
{
    /// <summary>There is a battle to come back to.</summary>
    public bool HasActiveGame;
}
