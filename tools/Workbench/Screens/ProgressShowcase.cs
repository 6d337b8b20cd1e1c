/*
 * Fills the save with a player some way into the game: chapters, unlocked features, heroes,
 * sprinklers, cards and a deck. Fill walks through the two tables for levels and cards, and then
 * takes the first entries of the same tables for the deck, so their order matters as well as their
 * content.
 */
using TobHelper;
using static TobHelper.SoldierType;

namespace Sproutmere.Workbench;

/// <summary>A player in the middle of the supermarket, after the first days.</summary>
internal sealed class ProgressShowcase : Showcase
{
    /// <summary>
    /// The first five go into the deck, Tomato in slot 0 to Mushroom in slot 4; moving a row
    /// changes the deck.
    /// </summary>
    private static readonly (SoldierType Type, int Level, int Cards)[] Heroes =
    [
        (Tomato, 5, 12), (Broccoli, 5, 31), (Carrot, 6, 8), (Corn, 4, 20), (Mushroom, 4, 5), (Potato, 4, 9), (Garlic, 3, 14),
        (Eggplant, 3, 2), (Pumpkin, 2, 3), (Pepper, 2, 10), (Avocado, 2, 1), (Kiwi, 1, 6), (Watermelon, 1, 4),
    ];

    /// <summary>
    /// Only the first three are put in the deck, so Bladed is owned but not in use.
    /// </summary>
    private static readonly (SprinklerType Type, int Level, int Cards)[] Sprinklers =
        [(SprinklerType.Basic, 4, 3), (SprinklerType.Fast, 3, 8), (SprinklerType.Wine, 2, 1), (SprinklerType.Bladed, 1, 2)];

    public override void Fill(Data data)
    {
        data.chapters = new() { endlessChapterIndex = 5, currentChapterIndex = 4, currentLevelIndex = 2, endlessLevelIndex = 15 };
        foreach (var feature in (GameFeature[])[GameFeature.Artifacts, GameFeature.Farm, GameFeature.Runes, GameFeature.PvP])
            data.featureUnlock.Get(feature).isUnlocked = true; // he knows them
        foreach (var (type, level, cards) in Heroes)
        {
            // Unlocked first, and then the level is written into the save that belongs to the
            // type.
            data.soldier.Unlock(type);
            data.soldier.GetSave(type).level = level;
            // Watermelon alone stays unseen, so one hero still counts as new.
            SetCards(data, type, cards, seen: type != Watermelon);
        }

        foreach (var (type, level, cards) in Sprinklers)
        {
            data.sprinkler.Unlock(type);
            data.sprinkler.GetSave(type).level = level;
            SetCards(data, type, cards, seen: true);
        }

        data.upgrade.upgradeSaves = [new() { type = TobHelper.UpgradeType.Income, level = 3, value = 20, price = 24 }];
        data.accountLevel = new() { currentLevel = 5, currentExperience = 40 };
        data.card.GetUniversal(CardType.Soldier, Rarity.Common).amount = 7;
        // The index given by Select becomes the slot's index, so slots are numbered from 0 without
        // gaps.
        data.deck.soldierSlots = [.. Heroes.Take(5).Select((hero, index) => Slot((int)hero.Type, index))];
        data.deck.sprinklerSlots = [.. Sprinklers.Take(3).Select((sprinkler, index) => Slot((int)sprinkler.Type, index))];
    }

    /// <summary>
    /// Takes soldiers and sprinklers alike, since both types convert to CardId. For Tomato it
    /// stores 12 cards, already seen.
    /// </summary>
    private static void SetCards(Data data, CardId card, int amount, bool seen) =>
        (data.card.Get(card).amount, data.card.Get(card).seen) = (amount, seen);

    /// <summary>
    /// The type is a plain number because soldier and sprinkler slots share this class; the list a
    /// slot is in tells which is meant.
    /// </summary>
    private static DeckSlot Slot(int type, int index) => new() { type = type, index = index, unlocked = true };
}
