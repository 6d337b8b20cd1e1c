namespace Sproutmere;

public enum DeckType
{
    Undefined = 0,
    Soldier = 1,
    Sprinkler = 2,
}
