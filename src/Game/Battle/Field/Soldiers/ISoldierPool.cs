namespace Sproutmere;

/// <summary>
/// The source of all fighters in a battle. The caller places them and starts them with <see cref="SoldierController.Activate"/>.
/// </summary>
public interface ISoldierPool
{
    /// <summary>Takes a hero from the pool, for a farm.</summary>
    /// <param name="level">The rank.</param>
    PlayerController GetPlayer(SoldierSettings settings, int level, BaseController baseController);

    /// <summary>Takes an enemy from the pool, with the strength of the current wave. Null in modes without enemies.</summary>
    EnemyController GetEnemy(SoldierSettings settings);

    /// <summary>Creates the enemies of the next wave in advance, and removes all others.</summary>
    void CreateEnemyPool();

    /// <summary>Creates enemies of one more kind in advance.</summary>
    void AddToEnemyPoolExternal(SoldierSettings settings);

    /// <summary>Creates heroes of a kind in advance.</summary>
    void AddToPlayerPoolExternal(SoldierSettings settings);

    /// <summary>Removes all heroes except these kinds.</summary>
    void RemoveUnusedPlayerPools(IReadOnlySet<SoldierSettings> activeSettings);

    /// <summary>Places an enemy inside the play area and starts it.</summary>
    void SpawnCustomEnemy(SoldierSettings settings, Vector2 position);
}
