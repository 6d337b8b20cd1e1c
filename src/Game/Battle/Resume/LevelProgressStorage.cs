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

    // In the order of the farms
    public List<float> PlayerHealths = [];
    public List<Dictionary<string, PlantSlotSaveData>> plantSlotStatesList = [];
    public List<Dictionary<string, SprinklerSlotSaveData>> sprinklerSlotStatesList = [];

    /// <summary>Coins.</summary>
    public float PlayerMoney;

    /// <summary>Those that perks have given.</summary>
    public int FreeRerolls;

    // The run level, the experience since then, and the perks
    public int CurrentExpLevel = 1;
    public int CurrentExp;
    public List<string> SuggestedPerks = [];
    public Dictionary<string, PerkSaveData> AppliedActivePerkDict = [];
    public Dictionary<string, PerkSaveData> AppliedPerkDict = [];

    // Sums for the reports, by wave
    public Dictionary<int, float> DamageReceiveByWave = [];
    public Dictionary<int, float> DamageToEnemiesByWave = [];
    public Dictionary<int, float> DamageCausedBySprinklerByWave = [];
}
