namespace Sproutmere;

/// <summary>The sides of a battle. Combined, they are the targets of a fighter.</summary>
[Flags]
public enum Layers
{
    None = 0,

    /// <summary>The player's heroes and farm, except in a league match.</summary>
    PLAYER = 1,

    /// <summary>The player's plants.</summary>
    PLACEABLE = 2,

    ENEMY = 4,

    // The two farms of a league match
    PLAYER_SOLDIER = 8,
    PLAYER_PLACEABLE = 16,
    ENEMY_SOLDIER = 32,
    ENEMY_PLACEABLE = 64,
}
