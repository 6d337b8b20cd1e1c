/*
 * Computes changed copies of a level row; the row passed in stays as it is, which lets LevelDesk
 * keep earlier drafts for undo. Soils, blockers and plants are layers, each a list of values with
 * the slots that hold them. Changes to farms go through KeepSlots, which maps the slots of all
 * three layers, so that no entry refers to a ring or farm that is gone.
 */
using LevelEditor;

namespace Sproutmere;

/// <summary>The changes that a designer makes to the field of a level.</summary>
internal static class FieldChanges
{
    // Of several farms: side by side, and the third below them
    private static readonly Vector2[] Places = [new(-3.6f, 0), new(3.6f, 0), new(0, -6)];

    /// <summary>Puts something on a slot in place of what lies there. The default takes it away.</summary>
    public static IReadOnlyList<Placed<T>> Put<T>(this IReadOnlyList<Placed<T>> layer, SlotPlace slot, T what) where T : struct, IShortForm<T>
    {
        // Takes the slot out of every entry first, so that it never holds two things of one layer.
        var others = layer.KeepSlots(other => other == slot ? null : other);
        if (what.Equals(default(T)))
            return others;

        // Equal things share one entry: a second "Rock 1" adds its slot to the first one's list.
        var equal = others.FindIndex(placed => placed.What.Equals(what));
        if (equal < 0)
            others.Add(new(what, [slot]));
        else
            others[equal] = others[equal] with { Slots = [.. others[equal].Slots, slot] };
        return others;
    }

    public static LevelRow Put(this LevelRow level, int farm, SprinklerData sprinkler)
    {
        // A single sprinkler stands for all farms. The list is therefore written out to one per
        // farm, changed, and shortened again if all are equal: with three farms sharing A, putting
        // B on farm 1 gives A, B, A.
        var sprinklers = level.Farms.Select((_, index) => index == farm ? sprinkler : level.Sprinklers.GetClamped(index)).ToList();
        return level with { Sprinklers = sprinklers.Distinct().Count() == 1 ? [sprinkler] : sprinklers };
    }

    /// <summary>Gives a farm other rings. What stood on lost ones is gone.</summary>
    public static LevelRow Resize(this LevelRow level, int farm, RingType ring) =>
        (level with { Farms = [.. level.Farms.Select((place, index) => index == farm ? place with { Ring = ring } : place)] })
        .KeepSlots(slot => slot.Farm == farm && slot.Ring > ring ? null : slot);

    /// <summary>Several farms have a ring each, or they would lie on each other.</summary>
    public static LevelRow AddFarm(this LevelRow level)
    {
        // There are three places, so a fourth farm is refused and the same level comes back.
        if (level.Farms.Count == Places.Length)
            return level;

        // Lays out all farms anew, not just the added one: rings shrink to the inner one and
        // positions that were set by dragging are lost.
        var moved = level with { Farms = [.. Places.Take(level.Farms.Count + 1).Select(place => new FarmPlace(RingType.Inner, place))] };
        return moved.KeepSlots(slot => slot.Ring > RingType.Inner ? null : slot);
    }

    /// <summary>The last farm stays.</summary>
    public static LevelRow RemoveFarm(this LevelRow level, int farm)
    {
        if (level.Farms.Count == 1)
            return level;

        var farms = level.Farms.Where((_, index) => index != farm).ToList();
        // A shared sprinkler stays for the remaining farms. Otherwise the farm's own entry goes,
        // to keep the indices of both lists in step.
        var sprinklers = level.Sprinklers.Count == 1 ? level.Sprinklers : [.. level.Sprinklers.Where((_, index) => index != farm)];
        // Later farms move up by one, and their slots with them: without farm 0 of three, slots of
        // farms 1 and 2 belong to 0 and 1. A farm left alone goes to the centre.
        return (level with { Farms = farms.Count == 1 ? [farms[0] with { Position = Vector2.Zero }] : farms, Sprinklers = sprinklers })
            .KeepSlots(slot => slot.Farm == farm ? null : slot with { Farm = slot.Farm > farm ? slot.Farm - 1 : slot.Farm });
    }

    /// <summary>
    /// The way is in world units. The new position is rounded to tenths, so 1.26 becomes 1.3.
    /// </summary>
    public static LevelRow MoveFarm(this LevelRow level, int farm, Vector2 way) => level with
    {
        Farms = [.. level.Farms.Select((place, index) => index == farm ? place with { Position = Round(place.Position + way) } : place)],
    };

    private static LevelRow KeepSlots(this LevelRow level, Func<SlotPlace, SlotPlace?> change) => level with
    {
        Soils = level.Soils.KeepSlots(change),
        Blockers = level.Blockers.KeepSlots(change),
        PrePlants = level.PrePlants.KeepSlots(change),
    };

    /// <summary>
    /// A null from the change drops the slot, and an entry left without slots is dropped too.
    /// </summary>
    private static List<Placed<T>> KeepSlots<T>(this IReadOnlyList<Placed<T>> layer, Func<SlotPlace, SlotPlace?> change) where T : struct, IShortForm<T> =>
    [
        .. from placed in layer
           let slots = placed.Slots.Select(change).OfType<SlotPlace>().ToArray()
           where slots.Length > 0
           select placed with { Slots = slots },
    ];

    private static Vector2 Round(Vector2 place) => new(MathF.Round(place.X, 1), MathF.Round(place.Y, 1));
}
