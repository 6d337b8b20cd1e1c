namespace TobHelper;

/// <summary>The cards that the player takes into battle.</summary>
public sealed class DeckStorage
{
    public List<DeckSlot> soldierSlots = [];
    public List<DeckSlot> sprinklerSlots = [];
}

public sealed class DeckSlot
{
    /// <summary>A hero or a sprinkler; below 0 for an empty slot.</summary>
    public int type = -1;

    public int index;

    /// <summary>Only open slots take new cards.</summary>
    public bool unlocked;

    public bool IsEmpty() => type < 0;
}

partial class Data
{
    public DeckStorage deck = new();
}
