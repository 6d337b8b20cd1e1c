namespace TobHelper;

partial class Data
{
    public LevelProgressStorage levelProgress = new();
}

/// <summary>A battle of the campaign as it was when its current wave was prepared, so that the player can return to it.</summary>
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

    /// <summary>Those that perks have given.</summary>
    public int FreeRerolls;
}
