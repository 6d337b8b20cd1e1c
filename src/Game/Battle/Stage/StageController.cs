namespace Sproutmere;

/// <summary>Runs a stage of the campaign from its first placement phase until it is won or lost.</summary>
public class StageController : Component, ISceneService
{
    /// <summary>The wave being prepared or fought, from 0.</summary>
    public int WaveIndex { get; private set; }

    public StageSettings Settings { get; private set; }

    public EnemyStatFactors CurrentWaveStatFactors => Settings.GetWaveStatFactors(WaveIndex);

    public bool HasMultipleBases => false;
}
