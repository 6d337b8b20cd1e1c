namespace Sproutmere;

/// <summary>
/// Keeps the player's decks: battles offer only what is in them, not the whole collection. A new hero or sprinkler takes an empty
/// slot by itself. Changed slots are written to disk with the next save.
/// </summary>
public sealed class DeckManager(
    IStorage storage, SignalBus signalBus, SoldierManager soldierManager, SprinklerManager sprinklerManager) : IInitializable
{
    /// <summary>Not placed automatically: placing it is the first lesson about decks.</summary>
    public const SoldierType PlacedByHand = SoldierType.Broccoli;

    private readonly SoldierDeckHandler _heroes = new(storage, signalBus, soldierManager);
    private readonly SprinklerDeckHandler _sprinklers = new(storage, signalBus, sprinklerManager);

    public void Initialize()
    {
        _heroes.DropUnknown();
        _sprinklers.DropUnknown();
        FillEmpty(DeckType.Soldier, soldierManager.GetUnlockeds().Select(type => (int)type));
        FillEmpty(DeckType.Sprinkler, sprinklerManager.GetUnlockeds().Select(type => (int)type));
        signalBus.Subscribe<SoldierUnlockedSignal>(OnSoldierUnlocked);
        signalBus.Subscribe<SprinklerUnlockedSignal>(OnSprinklerUnlocked);
    }

    /// <summary>How strong the player's cards are, for the reports.</summary>
    public float GetPlayerPower() => _heroes.GetPower() * _sprinklers.GetPower();

    public int GetLevel(PlaceableSettings card) => card.type == PlaceableType.Plant
        ? soldierManager.GetLevel(card.soldierType)
        : sprinklerManager.GetLevel(card.sprinklerType);

    /// <summary>How strong a card is at the player's level of it.</summary>
    public float GetStrength(PlaceableSettings card) => card.type == PlaceableType.Plant
        ? _heroes.GetStrength((int)card.soldierType)
        : _sprinklers.GetStrength((int)card.sprinklerType);

    /// <summary>A random card of a deck, or null if the deck is empty.</summary>
    public PlaceableSettings GetRandomPlaceable(DeckType type) => Find(type).GetRandomPlaceable();

    public List<PlaceableSettings> GetAllPlaceables(DeckType type) => Find(type).GetAllPlaceables();

    public int GetSlotCount(DeckType type) => Find(type).Slots.Count;

    public DeckSlot GetSlotAtIndex(DeckType type, int index) => Find(type).Slots[index];

    public bool HasEmptySlot(DeckType type) => TryGetEmptySlot(type, out _);

    /// <summary>The first one.</summary>
    public bool TryGetEmptySlot(DeckType type, out DeckSlot slot) => Find(type).TryGetEmpty(out slot);

    public bool CanBeSlotted(CardId card) => Find(card).CanBeSlotted(card.typeID);

    /// <summary>Puts a card into a slot, in place of the card there. Returns null if there is no such slot.</summary>
    public DeckSlot SetSlot(CardId card, int index) => Find(card).SetSlot(card.typeID, index);

    public bool IsActiveOnDeck(CardId card) => Find(card).IsActiveOnDeck(card.typeID);

    /// <summary>The first battle needs a hero and a sprinkler.</summary>
    public void GiveFirstCards()
    {
        soldierManager.ForceUnlock(SoldierType.Tomato);
        sprinklerManager.ForceUnlock(SprinklerType.Basic);
        foreach (var card in (CardId[])[SoldierType.Tomato, SprinklerType.Basic])
        {
            storage.Data.card.Get(card).seen = true;
            SetSlot(card, 0);
        }
    }

    private IDeckHandler Find(CardId card) => Find((DeckType)card.cardType);

    private IDeckHandler Find(DeckType type) => type switch
    {
        DeckType.Soldier => _heroes,
        DeckType.Sprinkler => _sprinklers,
        _ => throw new ArgumentOutOfRangeException(nameof(type), type, "Unknown deck type"),
    };

    private void OnSoldierUnlocked(SoldierUnlockedSignal signal)
    {
        if (signal.type != PlacedByHand)
            Fill(DeckType.Soldier, (int)signal.type);
    }

    private void OnSprinklerUnlocked(SprinklerUnlockedSignal signal) => Fill(DeckType.Sprinkler, (int)signal.type);

    // No battle can be played without cards.
    private void FillEmpty(DeckType deck, IEnumerable<int> cards)
    {
        if (Find(deck).GetAllPlaceables().Count > 0)
            return;

        foreach (var card in cards.Take(GetSlotCount(deck)))
            Find(deck).Fill(card);
    }

    private void Fill(DeckType deck, int card)
    {
        Find(deck).Fill(card);
        signalBus.Fire(new DeckUpdatedSignal(deck));
    }
}

/// <summary>A deck has changed. Fired by the code that changed it.</summary>
public readonly record struct DeckUpdatedSignal(DeckType type);
