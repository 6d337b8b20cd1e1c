namespace Sproutmere;

/// <summary>A slot as a saved stage keeps it.</summary>
public class SlotSaveData
{
    public string slotId;
    public PlaceableType placeableType;
    public bool isActive;

    /// <summary>Null for an empty slot.</summary>
    public PlaceableData placeableData;
}

public class PlantSlotSaveData : SlotSaveData
{
    public int blockerLevel;

    /// <summary>Decides what gold is worth. Null in older saved games.</summary>
    public int? blockerStartLevel;

    /// <summary>The present state of the blocker; null in older saved games.</summary>
    public BlockerType? blockerType;

    /// <summary>Water has reached the slot.</summary>
    public bool isPiped;
}

public sealed class UpgradePlantSlotSaveData : PlantSlotSaveData
{
    public bool hasUsedUpgrade;
}

public sealed class SprinklerSlotSaveData : SlotSaveData
{
    public int pipeLenght;
}
