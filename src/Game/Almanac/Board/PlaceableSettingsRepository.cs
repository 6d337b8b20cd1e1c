namespace Sproutmere;

/// <summary>Everything that can be placed: the plants of all heroes at all merge levels, and the sprinklers.</summary>
public sealed class PlaceableSettingsRepository(SoldierRepository soldiers, SprinklerRepository sprinklers)
{
    private const float GrowthPerMerge = 1.05f; // above the last merge level with a plant of its own

    public IReadOnlyList<PlaceableSettings> allPlaceableSettings { get; } = [.. soldiers.Placeables, .. sprinklers.Settings];

    /// <summary>The plant of a hero at a merge level, or null. Above level 9, each call makes a new one.</summary>
    public PlaceableSettings GetSoldierSettingsForData(SoldierType type, int mergeLevel)
    {
        var above = Math.Max(0, mergeLevel - (HeroRow.MergeLevels - 1));
        var plant = soldiers.Placeables
            .FirstOrDefault(plant => plant.soldierType == type && plant.mergeLevel == mergeLevel - above);
        return plant == null || above == 0 ? plant : Grow(plant, mergeLevel, MathF.Pow(GrowthPerMerge, above));
    }

    /// <summary>The plant that a merge makes of this one.</summary>
    public PlaceableSettings GetMerged(PlaceableSettings plant) =>
        plant.mergedPlaceable ?? Grow(plant, plant.mergeLevel + 1, GrowthPerMerge);

    public PlaceableSettings GetSprinklerSettingsForData(SprinklerType type) => sprinklers.GetSettings(type);

    private static PlaceableSettings Grow(PlaceableSettings plant, int mergeLevel, float factor) => plant with
    {
        mergeLevel = mergeLevel,
        soldierSettings = plant.soldierSettings with { rank = mergeLevel + 1, stats = Grow(plant.soldierSettings.stats, factor) },
    };

    private static StatsContainer Grow(StatsContainer stats, float factor)
    {
        var grown = new StatsContainer();
        stats.CopyDataTo(grown);
        foreach (var level in grown.Levels.Select(level => level.stats).Append(grown.StatBases))
        {
            for (var i = 0; i < level.Count; i++)
            {
                if (level[i].type != StatType.SpecialBurnDamage && !level[i].type.IsLowerBetter())
                    level[i] = level[i] with { value = level[i].value * factor };
            }
        }

        return grown;
    }
}
