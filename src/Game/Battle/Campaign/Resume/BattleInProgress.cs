namespace TobHelper;

/// <summary>What stands on the field, and what the player has gained in this battle.</summary>
partial class LevelProgressStorage
{
    // In the order of the farms
    public List<float> PlayerHealths = [];
    public List<Dictionary<string, PlantSlotSaveData>> plantSlotStatesList = [];
    public List<Dictionary<string, SprinklerSlotSaveData>> sprinklerSlotStatesList = [];

    /// <summary>What the player could place when the wave began, so that nobody leaves to get better cards.</summary>
    public List<PlaceableData> offeredCards = [];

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
