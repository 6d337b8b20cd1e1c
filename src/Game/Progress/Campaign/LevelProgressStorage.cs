namespace TobHelper;

partial class Data
{
    public LevelProgressStorage levelProgress = new();
}

/// <summary>
/// A battle of the campaign to which the player can return: as it was when its current wave could be prepared, when he last paid for
/// something, or when his last farm fell.
/// </summary>
public sealed partial class LevelProgressStorage
{
    /// <summary>There is a battle to come back to.</summary>
    public bool HasActiveGame;

    public int CurrentChapterIndex;
    public int CurrentLevelIndex;

    /// <summary>The wave that was prepared, from 0.</summary>
    public int CurrentWaveIndex;

    /// <summary>The furthest wave of this battle.</summary>
    public int PersonalBestWave;

    public int ReviveCount;

    /// <summary>Coins.</summary>
    public float PlayerMoney;

    /// <summary>The coins with which the wave could be prepared. A revive gives them back.</summary>
    public float waveMoney;

    /// <summary>Those that perks have given.</summary>
    public int FreeRerolls;
}
