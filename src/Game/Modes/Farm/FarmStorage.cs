namespace Sproutmere.Farm;

/// <summary>All times are UTC. What has not begun yet has the zero date.</summary>
public sealed class FarmStorage
{
    public int seasonId; // not used yet

    /// <summary>When all fields were planted.</summary>
    public DateTime cycleStartedAt;

    /// <summary>Whether it was decided if the farm gets its first fertilizer.</summary>
    public bool initialFertilizerGranted;

    public List<FarmFieldSave> fields = [];

    /// <summary>Harvested crops, one entry for each kind that was ever stored.</summary>
    public List<FarmInventorySave> inventory = [];

    public FarmCreatureStorage creature = new();
    public FarmBoostStorage boosts = new();
    public FarmAfkStorage afk = new();

    /// <summary>The stock of a crop, or null if there never was any.</summary>
    public FarmInventorySave FindInventory(int plantId) => inventory.Find(stock => stock.plantId == plantId);

    public FarmInventorySave GetInventory(int plantId)
    {
        var stock = FindInventory(plantId);
        if (stock == null)
            inventory.Add(stock = new() { plantId = plantId });
        return stock;
    }
}

public sealed class FarmFieldSave
{
    /// <summary>0 for an empty field.</summary>
    public int plantId;

    /// <summary>Fertilizer that the player spent on this crop.</summary>
    public int investedFertilizer;

    /// <summary>What boosts added to it.</summary>
    public int bonusFertilizer;
}

public sealed class FarmInventorySave
{
    public int plantId;
    public long weightGrams;
}

public sealed class FarmCreatureStorage
{
    public int seasonId; // not used yet

    /// <summary>All that the animals have ever eaten.</summary>
    public long fedWeightGrams;

    /// <summary>Whose turn it is to eat.</summary>
    public int animalIndex;

    public List<int> claimedMilestones = []; // not used yet
}

public sealed class FarmBoostStorage
{
    /// <summary>One entry for each kind that was ever used.</summary>
    public List<FarmBoostSave> saves = [];

    public FarmBoostSave Find(FarmBoostType type) => saves.Find(save => save.type == type);

    public FarmBoostSave Get(FarmBoostType type)
    {
        var save = Find(type);
        if (save == null)
            saves.Add(save = new() { type = type });
        return save;
    }
}

/// <summary>Uses are counted for some hours from the first one on; then they begin anew.</summary>
public sealed class FarmBoostSave
{
    public FarmBoostType type;
    public int freeUses; // below 0 there are more than usual
    public DateTime freeWindowStartedAt;
    public int rewardedUses;
    public DateTime rewardedWindowStartedAt;
}

public sealed class FarmAfkStorage
{
    /// <summary>Since when the balls have not been collected.</summary>
    public DateTime lastClaimedAt;
}
