namespace Core;

/// <summary>All items that the player can own.</summary>
public sealed class ItemRepository
{
    private readonly Dictionary<ItemIdentifier, ItemData> _byId = [];

    public ItemRepository()
    {
        Items = Table.Read<ItemData>("runes.csv");
        foreach (var item in Items)
            _byId.TryAdd(item.id, item);
    }

    public IReadOnlyList<ItemData> Items { get; }

    /// <summary>Null if there is none.</summary>
    public ItemData GetItem(ItemIdentifier id) => _byId.GetValueOrDefault(id);
}
