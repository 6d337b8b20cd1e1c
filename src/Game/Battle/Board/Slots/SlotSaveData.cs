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

    /// <summary>What the blocker has become in the course of the stage; null in games saved before that was kept.</summary>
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
