namespace Sproutmere;

/// <summary>A rough measure of strength, for enemies and runes.</summary>
public enum Tier
{
    Undefined = 0,
    Tier1 = 1,
    Tier2 = 2,
    Tier3 = 3,
    Tier4 = 4,
}
