namespace Sproutmere;

/// <summary>The hero or sprinkler that a card belongs to. Both convert to it.</summary>
public readonly record struct CardId(CardType cardType, int typeID)
{
    public static implicit operator CardId(SoldierType hero) => new(CardType.Soldier, (int)hero);

    public static implicit operator CardId(SprinklerType sprinkler) => new(CardType.Sprinkler, (int)sprinkler);
}
