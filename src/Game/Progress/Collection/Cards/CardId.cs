namespace Sproutmere;

/// <summary>Whose card it is: a hero's or a sprinkler's. Both stand for themselves wherever a card is asked for.</summary>
public readonly record struct CardId(CardType cardType, int typeID)
{
    public static implicit operator CardId(SoldierType hero) => new(CardType.Soldier, (int)hero);

    public static implicit operator CardId(SprinklerType sprinkler) => new(CardType.Sprinkler, (int)sprinkler);
}
