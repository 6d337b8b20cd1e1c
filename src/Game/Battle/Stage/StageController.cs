namespace Sproutmere;

/// <summary>Runs a stage of the campaign from its first placement phase until it is won or lost.</summary>
public class StageController : Component, ISceneService
{
    /// <summary>The wave being prepared or fought, from 0.</summary>
    public int WaveIndex { get; private set; }

    public bool HasMultipleBases => false;
}
