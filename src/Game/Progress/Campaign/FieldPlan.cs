namespace LevelEditor;

/// <summary>The field of a level as designers write it. Everything they leave out is plain, empty soil.</summary>
internal record FieldPlan
{
    public IReadOnlyList<FarmPlace> Farms { get; init; } = [];

    /// <summary>One for each farm, or one for all.</summary>
    public IReadOnlyList<SprinklerData> Sprinklers { get; init; } = [];

    public IReadOnlyList<Placed<SoilData>> Soils { get; init; } = [];
    public IReadOnlyList<Placed<BlockerData>> Blockers { get; init; } = [];
    public IReadOnlyList<Placed<PrePlantData>> PrePlants { get; init; } = [];

    public LevelLayout ToLayout(string background) => new(background, [.. Farms.Select(ToFarm)]);

    /// <summary>Finds things on slots that no farm has, and slots that are used twice.</summary>
    public IEnumerable<string> FindMisplaced()
    {
        IEnumerable<SlotPlace>[] layers =
        [
            Soils.SelectMany(soil => soil.Slots),
            Blockers.SelectMany(blocker => blocker.Slots),
            PrePlants.SelectMany(plant => plant.Slots),
        ];
        foreach (var slots in layers.Select(layer => layer.GroupBy(slot => slot)).SelectMany(slots => slots))
        {
            if (!Has(slots.Key))
                yield return $"No farm has a slot {slots.Key}.";
            if (slots.Count() > 1)
                yield return $"The slot {slots.Key} is taken twice.";
        }
    }

    private bool Has(SlotPlace slot) =>
        slot.Farm < Farms.Count && slot.Ring <= Farms[slot.Farm].Ring && slot.Index < BoardShape.Sectors;

    private FarmData ToFarm(FarmPlace farm, int number) => new(
        farm.Position,
        farm.Ring,
        Sprinklers.Count == 0 ? [] : [Sprinklers.GetClamped(number)],
        [.. from ring in Enumerable.Range(0, (int)farm.Ring + 1)
            from index in Enumerable.Range(0, BoardShape.Sectors)
            select ToSlot(new(number, (RingType)ring, index))]);

    private SlotData ToSlot(SlotPlace place) => new()
    {
        ring = place.Ring,
        index = place.Index,
        soil = At(Soils, place),
        blocker = At(Blockers, place),
        prePlant = At(PrePlants, place),
    };

    private static T At<T>(IReadOnlyList<Placed<T>> placed, SlotPlace place) where T : struct, IShortForm<T> =>
        placed.FirstOrDefault(item => item.Slots.Contains(place))?.What ?? default;
}

/// <summary>A farm with its outermost ring.</summary>
internal readonly record struct FarmPlace(RingType Ring, Vector2 Position)
{
    /// <summary>"2@0:0" has two rings and lies in the middle of the world.</summary>
    public static FarmPlace Parse(string text)
    {
        var (rings, position) = text.SplitIn('@');
        var (x, y) = position.SplitIn(':');
        return new((RingType)(ShortForm.Number(rings) - 1), new(ShortForm.Amount(x), ShortForm.Amount(y)));
    }

    public override string ToString() => FormattableString.Invariant($"{(int)Ring + 1}@{Position.X}:{Position.Y}");
}

internal readonly record struct SlotPlace(int Farm, RingType Ring, int Index)
{
    /// <summary>"M3" is in sector 3 of the middle ring of the first farm, "1.I0" in the inner ring of the second.</summary>
    public static SlotPlace Parse(string text)
    {
        var (farm, slot) = text.Contains('.') ? text.SplitIn('.') : ("0", text);
        var (ring, index) = slot.SplitNumber();
        return new(ShortForm.Number(farm), ring switch
        {
            "I" => RingType.Inner,
            "M" => RingType.Middle,
            "O" => RingType.Outer,
            _ => throw new FormatException($"'{text}' is no slot."),
        }, index);
    }

    public override string ToString() => $"{Farm}.{$"{Ring}"[0]}{Index}";
}

/// <summary>One thing on one or more slots.</summary>
internal sealed record Placed<T>(T What, IReadOnlyList<SlotPlace> Slots) where T : struct, IShortForm<T>
{
    /// <summary>"Standard2=M3 M4".</summary>
    public static Placed<T> Parse(string text)
    {
        var (what, slots) = text.SplitIn('=');
        return new(T.Parse(what), [.. slots.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(SlotPlace.Parse)]);
    }
}
