namespace Sproutmere;

/// <summary>The kinds of blockers.</summary>
public enum BlockerType
{
    Undefined = 0,
    Standard = 1,
    Golden = 2,
    GoldMine = 3,
    Frozen = 4,
    Surprise = 5,
    Lock = 6,
}
