namespace Sproutmere;

/// <summary>How much weaker the enemies get for a player who loses again and again.</summary>
public sealed record DynamicDifficultySettings
{
    /// <summary>The first factor applies before any loss, each further one after another loss.</summary>
    [Between(0, 1)] public IReadOnlyList<float> dropRates { get; init; } = [1, 0.9f, 0.81f, 0.74f, 0.68f];

    /// <summary>The factor for each loss beyond these.</summary>
    [Between(0, 1)] public float automaticRate { get; init; } = 0.95f;
}
