namespace Sproutmere;

/// <summary>Gives access to the current battle.</summary>
public sealed class StageManager
{
    /// <summary>Null outside of battles.</summary>
    public StageController ActiveStage { get; private set; }

    public void SetActiveStage(StageController stage) => ActiveStage = stage;
}
