namespace Sproutmere;

/// <summary>What can be merged with what.</summary>
public static class MergeRule
{
    public const int HighestMergeLevel = 19;

    public static bool Allows(PlaceableSettings one, PlaceableSettings other) =>
        other.type != PlaceableType.Sprinkler
        && other.soldierType == one.soldierType
        && other.mergeLevel == one.mergeLevel
        && other.mergeLevel < HighestMergeLevel;
}
