namespace Sproutmere;

/// <summary>Gives access to the current battle.</summary>
public sealed class StageManager
{
    /// <summary>Null outside of battles.</summary>
    public Battle ActiveStage { get; private set; }

    public void SetActiveStage(Battle stage) => ActiveStage = stage;
}
