namespace Sproutmere;

/// <summary>One of the player's two decks. Its slots exist only in the saved game; missing ones are added there.</summary>
internal abstract class IDeckHandler(int slotAmount, float levelModifier, IReadOnlyDictionary<Rarity, float> rarityModifiers)
{
    public IReadOnlyList<DeckSlot> Slots
    {
        get
        {
            var slots = SavedSlots;
            while (slots.Count < slotAmount)
                slots.Add(new() { index = slots.Count, unlocked = true });
            return slots;
        }
    }

    protected abstract List<DeckSlot> SavedSlots { get; }

    private IEnumerable<DeckSlot> Filled => Slots.Where(slot => !slot.IsEmpty());

    public bool IsActiveOnDeck(int type) => Slots.Any(slot => slot.type == type);

    /// <summary>Even a full deck takes a new card, in place of another.</summary>
    public bool CanBeSlotted(int type) => !IsActiveOnDeck(type) && Slots.Any(slot => slot.unlocked);

    public DeckSlot SetSlot(int type, int index)
    {
        if (index < 0 || index >= Slots.Count)
            return null;

        var slot = Slots[index];
        var previous = slot.type;
        slot.type = type;
        OnSlotSet(index, previous, type);
        return slot;
    }

    public bool TryGetEmpty(out DeckSlot deckSlot)
    {
        deckSlot = Slots.FirstOrDefault(slot => slot.unlocked && slot.IsEmpty());
        return deckSlot != null;
    }

    /// <summary>Empties the slots of cards that this version of the game lacks: a newer one may have saved them.</summary>
    public void DropUnknown()
    {
        foreach (var slot in Filled.Where(slot => GetRank(slot.type).Rarity == Rarity.Undefined))
            slot.type = -1;
    }

    /// <summary>Puts a card into the first empty slot, if there is one.</summary>
    public void Fill(int type)
    {
        if (TryGetEmpty(out var empty))
            SetSlot(type, empty.index);
    }

    public PlaceableSettings GetRandomPlaceable() => Filled.ToList().GetRandom() is { } slot ? GetPlaceable(slot.type) : null;

    public List<PlaceableSettings> GetAllPlaceables() => [.. Filled.Select(slot => GetPlaceable(slot.type))];

    /// <summary>The average strength of its cards.</summary>
    public float GetPower() => Filled.Select(slot => GetStrength(slot.type)).DefaultIfEmpty().Average();

    public float GetStrength(int type)
    {
        var (rarity, level) = GetRank(type);
        return rarityModifiers.GetValueOrDefault(rarity) * MathF.Pow(levelModifier, level - 1);
    }

    protected abstract (Rarity Rarity, int Level) GetRank(int type);

    protected abstract PlaceableSettings GetPlaceable(int type);

    protected abstract void OnSlotSet(int index, int previous, int current);
}
