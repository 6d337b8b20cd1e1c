namespace Core;

public sealed class ItemStorage
{
    /// <summary>In the order in which they were found.</summary>
    public List<ItemSave> saves = [];
}

/// <summary>An item of the player.</summary>
public sealed class ItemSave
{
    /// <summary>Its own id, which it keeps for good.</summary>
    public string id;

    public ItemIdentifier itemId;
    public int amount = 1;
    public Rarity rarity;
    public Tier tier;

    /// <summary>UTC.</summary>
    public DateTime createdAt;

    /// <summary>The player has not looked at it yet.</summary>
    public bool isNew = true;
}
