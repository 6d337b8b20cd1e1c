namespace Sproutmere;

/// <summary>Finds targets by place and side. Distances are measured to their edge.</summary>
public sealed class TargetingManager
{
    private readonly List<HealthTarget> _soldiers = [];
    private readonly List<HealthTarget> _others = [];

    /// <summary>All fighters on the field, including those who are dying.</summary>
    public IReadOnlyList<HealthTarget> Soldiers => _soldiers;

    /// <summary>All plants and farms.</summary>
    public IReadOnlyList<HealthTarget> Others => _others;

    /// <summary>Fills a list with all targets of some sides in a circle, fighters first.</summary>
    public void GetTargets(Vector2 center, float radius, Layers targetLayer, List<HealthTarget> found)
    {
        GetSoldierTargets(center, radius, targetLayer, found);
        Collect(_others, center, radius, targetLayer, found);
    }

    /// <summary>Like <see cref="GetTargets"/>, but without plants and farms.</summary>
    public void GetSoldierTargets(Vector2 center, float radius, Layers targetLayer, List<HealthTarget> found)
    {
        found.Clear();
        Collect(_soldiers, center, radius, targetLayer, found);
    }

    /// <param name="ignorance">The kinds of targets to leave out.</param>
    public HealthTarget GetNearest(Vector2 position, Layers targetLayer, TargetIgnorance ignorance = TargetIgnorance.None)
    {
        var (nearest, least) = (default(HealthTarget), float.PositiveInfinity);
        if ((ignorance & TargetIgnorance.Soldiers) == 0)
            FindNearest(_soldiers, position, targetLayer, ignorance, ref nearest, ref least);
        FindNearest(_others, position, targetLayer, ignorance, ref nearest, ref least);
        return nearest;
    }

    public HealthTarget GetFurthestSoldier(Vector2 position, Layers targetLayer)
    {
        var (furthest, most) = (default(HealthTarget), -1f);
        for (var i = 0; i < _soldiers.Count; i++)
        {
            if (!Counts(_soldiers[i], targetLayer) || _soldiers[i].DistanceTo(position) is var distance && distance <= most)
                continue;
            (furthest, most) = (_soldiers[i], distance);
        }

        return furthest;
    }

    internal void Register(HealthTarget target) => ListOf(target).Add(target);

    internal void Unregister(HealthTarget target) => ListOf(target).Remove(target);

    private List<HealthTarget> ListOf(HealthTarget target) => target.Kind == TargetKind.Fighter ? _soldiers : _others;

    private static void Collect(
        List<HealthTarget> targets, Vector2 center, float radius, Layers targetLayer, List<HealthTarget> found)
    {
        for (var i = 0; i < targets.Count; i++)
        {
            if (Counts(targets[i], targetLayer) && targets[i].DistanceTo(center) <= radius)
                found.Add(targets[i]);
        }
    }

    private static void FindNearest(
        List<HealthTarget> targets, Vector2 position, Layers targetLayer, TargetIgnorance ignorance,
        ref HealthTarget nearest, ref float least)
    {
        var ignoresPlants = (ignorance & TargetIgnorance.Plants) != 0;
        for (var i = 0; i < targets.Count; i++)
        {
            var target = targets[i];
            if (!Counts(target, targetLayer) || ignoresPlants && target.Kind == TargetKind.Plant)
                continue;

            var distance = target.DistanceTo(position);
            if (distance < least)
                (nearest, least) = (target, distance);
        }
    }

    private static bool Counts(HealthTarget target, Layers targetLayer) => (target.Layer & targetLayer) != 0 && target.IsValid;
}
