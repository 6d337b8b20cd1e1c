namespace Core;

/// <summary>The player's items. They never stack: each has an entry, a rarity and a tier of its own. The caller saves.</summary>
public sealed class ItemManager(IStorage storage, SignalBus signalBus, ItemRepository repository, Clock clock)
{
    public ItemRepository Repository => repository;

    private List<ItemSave> Saved => storage.Data.items.saves;

    /// <summary>Null if the item is gone.</summary>
    public ItemSave GetSave(string id)
    {
        foreach (var save in Saved)
        {
            if (save.id == id)
                return save;
        }

        return null;
    }

    /// <summary>Leaves out what an older version knew and this one doesn't.</summary>
    public IEnumerable<ItemSave> GetSaves(ItemCategory category) =>
        Saved.Where(save => repository.GetItem(save.itemId)?.category == category);

    /// <returns>Null if there is no such item.</returns>
    public ItemSave AddItem(ItemIdentifier itemId, int amount, Rarity rarity, Tier tier)
    {
        if (repository.GetItem(itemId) == null)
            return null;

        var save = new ItemSave
        {
            id = $"{Guid.NewGuid()}",
            itemId = itemId,
            amount = amount,
            rarity = rarity,
            tier = tier,
            createdAt = clock.UtcNow,
        };
        Saved.Add(save);
        signalBus.Fire(new ItemAddedSignal());
        return save;
    }

    public void RemoveItem(string id, int amount)
    {
        if (GetSave(id) is not { } save)
            return;

        save.amount -= amount;
        if (save.amount < 1)
            Saved.Remove(save);
        signalBus.Fire(new ItemRemovedSignal(save));
    }
}

public readonly record struct ItemAddedSignal;

public readonly record struct ItemRemovedSignal(ItemSave save);
