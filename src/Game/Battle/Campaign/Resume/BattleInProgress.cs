namespace TobHelper;

/// <summary>What stands on the field, and what the player has gained in this battle.</summary>
partial class LevelProgressStorage
{
    // In the order of the farms
    public List<float> PlayerHealths = [];
    public List<Dictionary<string, PlantSlotSaveData>> plantSlotStatesList = [];
    public List<Dictionary<string, SprinklerSlotSaveData>> sprinklerSlotStatesList = [];

    /// <summary>What the player can place, so that nobody leaves to get better cards.</summary>
    public OfferSaveData offer = new();

    // They raise the price of the next reroll.
    public int coinRerolls;
    public int gemRerolls;
    public int adRerolls;

    // The run level, the experience since then, and the perks
    [Between(0, 1000)] public int CurrentExpLevel = 1;
    [AtLeast(0)] public int CurrentExp;
    public int expInFlight; // may still bring a level
    [Between(0, 100)] public int levelsDue; // of which the player has not been told
    public List<string> SuggestedPerks = [];
    public Dictionary<string, PerkSaveData> AppliedActivePerkDict = [];
    public Dictionary<string, PerkSaveData> AppliedPerkDict = [];

    /// <summary>
    /// What run levels have brought since the battle was saved. Those levels will be reached again, and bring the same: nobody leaves to
    /// get better perks, or pays twice for these.
    /// </summary>
    public List<PerkOfferSaveData> perkOffers = [];

    // Sums for the reports, by wave
    public Dictionary<int, float> DamageReceiveByWave = [];
    public Dictionary<int, float> DamageToEnemiesByWave = [];
    public Dictionary<int, float> DamageCausedBySprinklerByWave = [];
}

/// <summary>The cards that the player can place.</summary>
public sealed class OfferSaveData
{
    /// <summary>Which of the wave's offers it is.</summary>
    public int index;

    /// <summary>Draws the next offers.</summary>
    public int seed;

    public List<PlaceableData> cards = [];

    /// <summary>The places of the cards that are used up.</summary>
    public List<int> placed = [];

    /// <summary>An extra card that was paid for and isn't planted yet, or null.</summary>
    public PlaceableData paid;
}
