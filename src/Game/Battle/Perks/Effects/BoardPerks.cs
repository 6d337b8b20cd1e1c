namespace Sproutmere;

/// <summary>Removes levels from some blockers.</summary>
public sealed class ReduceLevelRandomBlockers : BasePerkEffectHandler
{
    // Locks only count merges.
    private IEnumerable<IBlocker> Targets => PerkBlackboard.GetActiveBlockers().Where(blocker => blocker is not LockBlocker);

    public override bool IsOfUse() => PerkBlackboard.GetActiveStage().CanStillPlace && Targets.Any();

    protected override void OnApplied()
    {
        foreach (var blocker in PickTargets(Targets))
        {
            for (var i = 0; i < Times; i++)
                blocker.ReduceBlocker(1, byHammer: false);
        }
    }
}

/// <summary>Lets plants grow where they stand, without a merge.</summary>
public abstract class GrowthPerkHandler : BasePerkEffectHandler
{
    public override bool IsOfUse() => GetTargets().Any();

    public override IEnumerable<PlaceablePlant> FindPlants(PerkData _) => Choose(GetTargets());

    protected abstract IEnumerable<PlaceablePlant> Choose(IEnumerable<PlaceablePlant> plants);

    protected override void OnApplied()
    {
        // A plant is replaced when it grows, so this remembers its slot.
        foreach (var slot in Choose(GetTargets()).Select(plant => plant.Slot).ToArray())
        {
            for (var i = 0; i < Times; i++)
                slot.TryMerge(slot.SlottedPlaceable.Settings, withNeighbors: false);
        }
    }

    private IEnumerable<PlaceablePlant> GetTargets() => PerkBlackboard.GetPlants().Where(plant => plant.CanMerge(plant.Settings));
}

public sealed class IncreaseMergeLevelRandomHandler : GrowthPerkHandler
{
    // Nobody knows which until they grow.
    public override IEnumerable<PlaceablePlant> FindPlants(PerkData _) => [];

    protected override IEnumerable<PlaceablePlant> Choose(IEnumerable<PlaceablePlant> plants) => PickTargets(plants);
}

public sealed class IncreaseMergeLevelLowestCharacterHandler : GrowthPerkHandler
{
    protected override IEnumerable<PlaceablePlant> Choose(IEnumerable<PlaceablePlant> plants) =>
        plants.OrderBy(plant => plant.Settings.mergeLevel).Take(1);
}

public sealed class IncreaseMergeLevelHighestCharacterHandler : GrowthPerkHandler
{
    protected override IEnumerable<PlaceablePlant> Choose(IEnumerable<PlaceablePlant> plants) =>
        plants.OrderByDescending(plant => plant.Settings.mergeLevel).Take(1);
}
