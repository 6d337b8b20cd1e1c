namespace Core;

public sealed class RuneStorage
{
    public List<RuneSlot> slots = [];

    public RuneSlot GetSlot(RuneCategory category)
    {
        var slot = slots.Find(slot => slot.category == category);
        if (slot == null)
            slots.Add(slot = new() { category = category });
        return slot;
    }
}

/// <summary>A place for one rune. What it gives, all heroes get.</summary>
public sealed class RuneSlot
{
    public RuneCategory category;

    /// <summary>The <see cref="ItemSave.id"/> of the rune in it, or null.</summary>
    public string runeId;
}
