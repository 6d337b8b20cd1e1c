namespace Sproutmere;

/// <summary>Leads everyone to the battle that is being fought.</summary>
public sealed class StageManager
{
    /// <summary>Null outside of battles.</summary>
    public StageController ActiveStage { get; private set; }

    public void SetActiveStage(StageController stage) => ActiveStage = stage;
}
