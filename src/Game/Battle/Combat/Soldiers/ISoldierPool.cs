namespace Sproutmere;

/// <summary>
/// Where the fighters of a battle come from. Whoever takes one places it and starts it with <see cref="SoldierController.Activate"/>.
/// </summary>
public interface ISoldierPool
{
    /// <summary>A hero of a kind for a farm.</summary>
    /// <param name="level">Its rank.</param>
    PlayerController GetPlayer(SoldierSettings settings, int level, BaseController baseController);

    /// <summary>An enemy as strong as the present wave wants, or null where there are none.</summary>
    EnemyController GetEnemy(SoldierSettings settings);

    /// <summary>Makes the enemies of the coming wave ahead of time, and drops those that it doesn't have.</summary>
    void CreateEnemyPool();

    /// <summary>Keeps enemies of a kind ready that others may call.</summary>
    void AddToEnemyPoolExternal(SoldierSettings settings);

    /// <summary>Keeps heroes of a kind ready.</summary>
    void AddToPlayerPoolExternal(SoldierSettings settings);

    /// <summary>Drops all heroes but these kinds.</summary>
    void RemoveUnusedPlayerPools(IReadOnlySet<SoldierSettings> activeSettings);

    /// <summary>Places an enemy in the middle of the fight and starts it.</summary>
    void SpawnCustomEnemy(SoldierSettings settings, Vector2 position);
}
