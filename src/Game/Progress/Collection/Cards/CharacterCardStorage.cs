namespace TobHelper;

/// <summary>The player's cards.</summary>
public sealed class CharacterCardStorage
{
    public List<CardSave> saves = [];
    public List<UniversalCardSave> universalSaves = [];

    public CardSave Get(CardId card)
    {
        var save = saves.Find(save => save.cardType == card.cardType && save.typeID == card.typeID);
        if (save == null)
            saves.Add(save = new() { cardType = card.cardType, typeID = card.typeID });
        return save;
    }

    public UniversalCardSave GetUniversal(CardType cardType, Rarity rarity)
    {
        var save = universalSaves.Find(save => save.cardType == cardType && save.rarity == rarity);
        if (save == null)
            universalSaves.Add(save = new() { cardType = cardType, rarity = rarity });
        return save;
    }
}

public sealed class CardSave
{
    public CardType cardType;

    /// <summary>A hero or a sprinkler.</summary>
    public int typeID;

    public int amount;

    /// <summary>The player has looked at it.</summary>
    public bool seen;
}

/// <summary>Wild cards: each becomes a card of any hero of its rarity.</summary>
public sealed class UniversalCardSave
{
    public CardType cardType;
    public Rarity rarity;
    public int amount;
}

partial class Data
{
    public CharacterCardStorage card = new();
}
