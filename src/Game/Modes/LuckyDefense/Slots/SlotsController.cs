namespace Sproutmere.LuckyDefense;

/// <summary>All slots, and who goes where.</summary>
public sealed class SlotsController : Component, ISceneService
{
    // Along the road from the burrow on, so that the first heroes fight at once. Short arms reach nothing from the middle of the field, so
    // those slots are filled last.
    private static readonly int[] Order = [14, 11, 8, 5, 2, 0, 3, 6, 9, 12, 13, 1, 4, 7, 10];

    private Slot[] _slots;

    /// <summary>The player has led heroes to another slot.</summary>
    public event Action Moved;

    /// <summary>In the order in which they are filled.</summary>
    public IReadOnlyList<Slot> Slots => _slots;

    /// <summary>From there, heroes reach two sides of the road.</summary>
    public IEnumerable<Slot> Corners => _slots.Where((_, index) => Order[index] is 0 or 2 or 12 or 14);

    public int HeroCount => _slots.Sum(slot => slot.Heroes.Count);

    public void Construct(TowerGround ground, LevelManager level)
    {
        SceneObject[] slots = [.. Order.Select(index => Slot.Template(level.Data.World, ground.Slots[index]))];
        Object.With(slots);
        _slots = [.. slots.Select(slot => slot.Get<Slot>())];
    }

    /// <summary>Where a new hero of this kind belongs: to his like, if there is room.</summary>
    /// <param name="fallback">The slot for a hero who doesn't find his like; null for any that is empty.</param>
    public Slot FindAvailableSlot(SoldierType type, int rank, Slot fallback = null) =>
        Array.Find(_slots, slot => slot.IsSlotAvailable(type, rank)) ?? fallback ?? Array.Find(_slots, slot => slot.FirstHero == null);

    public bool HasEmptySlot() => Array.Exists(_slots, slot => slot.FirstHero == null);

    /// <summary>The slot at a point of the world, or null.</summary>
    public Slot FindAt(Vector2 point) => Array.Find(_slots, slot => Box.Around(slot.Transform.Point, TowerGround.SlotSize).Contains(point));

    /// <summary>Lets the heroes of two slots change places.</summary>
    public void Move(Slot source, Slot target)
    {
        source.Swap(target);
        Moved?.Invoke();
    }
}
