namespace Sproutmere;

/// <summary>Cheats for the player's collection and decks.</summary>
public sealed class CardManagerDebugger(
    CardManager cards, RewardManager rewards, HeroSkinsManager skins, DeckManager decks, SoldierRepository heroes, SprinklerRepository sprinklers,
    ChapterManager chapters, SignalBus signalBus) : ICheats
{
    public (string Icon, string Name) Title => ("icons/cards", "Cards");

    public void AddCard(SoldierType hero, int amount = 10) => cards.Add(hero, amount, ResourceInfo.Undefined);

    public void AddSprinklerCard(SprinklerType sprinkler, int amount = 10) => cards.Add(sprinkler, amount, ResourceInfo.Undefined);

    public string RemoveCard(SoldierType hero, int amount = 10) => Tell(cards.TryRemove(hero, amount, ResourceInfo.Undefined));

    public string RemoveSprinklerCard(SprinklerType sprinkler, int amount = 10) => Tell(cards.TryRemove(sprinkler, amount, ResourceInfo.Undefined));

    /// <summary>Opens a seed pack of the campaign.</summary>
    public string OpenChest(Rarity rarity = Rarity.Common, int world = 1)
    {
        if (ChestSettingsSetRepository.OfTheGame.GetById($"L{world}_Pack_{rarity}_Set") is not { } packs)
            return "There is no such pack.";

        rewards.ClaimWithPopup(RewardData.Of(packs, 1), ResourceInfo.Undefined);
        return null;
    }

    public void UnlockSkin(SoldierType hero, int skin = 1) => skins.UnlockVariant(hero, skin);

    /// <summary>Fills the empty slots of both decks with the first cards that the player's level has.</summary>
    public void ForceSlots()
    {
        Fill(DeckType.Soldier, heroes.Infos.Select(info => (info.card, info.unlockLevel)));
        Fill(DeckType.Sprinkler, sprinklers.Infos.Select(info => (info.card, info.unlockLevel)));
    }

    private static string Tell(bool isRemoved) => isRemoved ? null : "The player has fewer.";

    private void Fill(DeckType deck, IEnumerable<(CardId Card, int UnlockLevel)> cards)
    {
        foreach (var (index, (card, unlockLevel)) in cards.Take(decks.GetSlotCount(deck)).Index())
        {
            if (chapters.EndlessLevelIndex < unlockLevel)
                continue;

            var slot = decks.GetSlotAtIndex(deck, index);
            slot.unlocked = true;
            if (slot.IsEmpty())
                decks.SetSlot(card, index);
        }

        signalBus.Fire(new DeckUpdatedSignal(deck));
    }
}
