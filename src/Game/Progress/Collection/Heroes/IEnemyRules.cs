namespace Sproutmere;

/// <summary>What a side mode says about its enemies while it is played. The campaign has none.</summary>
public interface IEnemyRules
{
    GameMode Mode { get; }

    /// <summary>Null leaves them at the level of the campaign.</summary>
    int? EnemyLevel { get; }

    /// <summary>Multiplies their health and blows.</summary>
    float EnemyDifficultyMultiplier { get; }
}
