namespace Sproutmere;

internal sealed class SoldierDeckHandler(IStorage storage, SignalBus signalBus, SoldierManager soldierManager)
    : IDeckHandler(slotAmount: 5, levelModifier: 1.45f, RarityModifiers)
{
    private static readonly Dictionary<Rarity, float> RarityModifiers = new()
    {
        [Rarity.Common] = 10,
        [Rarity.Uncommon] = 20,
        [Rarity.Rare] = 40,
        [Rarity.Epic] = 80,
        [Rarity.Legendary] = 160,
        [Rarity.Mythical] = 320,
    };

    protected override List<DeckSlot> SavedSlots => storage.Data.deck.soldierSlots ??= [];

    protected override (Rarity, int) GetRank(int type) =>
        (soldierManager.GetInfo((SoldierType)type).rarity, soldierManager.GetLevel((SoldierType)type));

    protected override PlaceableSettings GetPlaceable(int type) =>
        soldierManager.Repository.GetPlaceableSetting((SoldierType)type);

    protected override void OnSlotSet(int index, int previous, int current) =>
        signalBus.Fire(new SoldierSlotChangedSignal(index, (SoldierType)previous, (SoldierType)current));
}

public readonly record struct SoldierSlotChangedSignal(int index, SoldierType previous, SoldierType current);
