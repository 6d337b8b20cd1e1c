namespace Sproutmere;

internal sealed class SprinklerDeckHandler(IStorage storage, SignalBus signalBus, SprinklerManager sprinklerManager)
    : IDeckHandler(slotAmount: 3, levelModifier: 1.15f, RarityModifiers)
{
    private static readonly Dictionary<Rarity, float> RarityModifiers = new()
    {
        [Rarity.Common] = 1,
        [Rarity.Uncommon] = 1.25f,
        [Rarity.Rare] = 1.5f,
        [Rarity.Epic] = 1.75f,
        [Rarity.Legendary] = 2,
        [Rarity.Mythical] = 2.25f,
    };

    protected override List<DeckSlot> SavedSlots => storage.Data.deck.sprinklerSlots ??= [];

    protected override (Rarity, int) GetRank(int type) =>
        (sprinklerManager.GetInfo((SprinklerType)type).rarity, sprinklerManager.GetLevel((SprinklerType)type));

    protected override PlaceableSettings GetPlaceable(int type) => sprinklerManager.GetSettings((SprinklerType)type);

    protected override void OnSlotSet(int index, int previous, int current) =>
        signalBus.Fire(new SprinklerSlotChangedSignal(index, (SprinklerType)previous, (SprinklerType)current));
}

public readonly record struct SprinklerSlotChangedSignal(int index, SprinklerType previous, SprinklerType current);
