/*
 * Defines what the tray of the layout editor offers: tools, each with a function that makes its
 * brushes for a merge level. A brush carries a function that takes a level and a slot and returns
 * a changed copy of the level, so nothing here alters a level in place. The actual changes come
 * from FieldChanges. The editor asks a tool for fresh brushes whenever the tool or the merge level
 * changes, because level, name and picture are fixed when a brush is made.
 */
using LevelEditor;

namespace Sproutmere;

/// <summary>Something to put on the field with a press on a slot.</summary>
/// <param name="Picture">Shows it in the tray.</param>
/// <param name="Paint">Gives the level as it is then.</param>
internal sealed record Brush(string Name, SceneObject Picture, Func<LevelRow, SlotPlace, LevelRow> Paint)
{
    /// <summary>It needs no slot.</summary>
    public bool IsAtOnce { get; init; }
}

/// <summary>Brushes of one kind.</summary>
/// <param name="GetBrushes">Gives them for a level of what they put down.</param>
internal sealed record LevelTool(string Name, string Icon, Func<int, IEnumerable<Brush>> GetBrushes)
{
    private const float PictureSize = 92;
    /// <summary>
    /// Limits the ring brushes and also the sprinkler levels: at merge level 5 a sprinkler brush
    /// puts down level 3, at level 0 it puts down level 0.
    /// </summary>
    private const int MostRings = 3;

    /// <summary>Highest merge level that a lock waits for. At level 0, plants are not merged yet, and a farm waits for its sprinkler.</summary>
    public const int MostLevel = 20;

    /// <summary>
    /// The order is that of the buttons in the tray, and Farms takes the last entry, so a new tool
    /// belongs before it. Upgrade soil and blockers start at level 1, even when the chosen level is
    /// 0; plants and sprinklers take the 0. Within a tool, the number and order of brushes must not
    /// depend on the level, because the editor finds the chosen brush again by its place.
    /// </summary>
    public static IReadOnlyList<LevelTool> All { get; } =
    [
        new("Soil", "icons/shovel", level =>
        [
            Soil("Plain", "normal", default),
            Soil("Water", "water-normal", new(SoilType.Water)),
            Soil("Dry", "dry-normal", new(SoilType.Dry)),
            Soil($"Upgrade {Math.Max(1, level)}", "upgrade-normal", new(SoilType.Upgrade, Math.Max(1, level))),
        ]),
        new("Blockers", "icons/hammer", level => CreateBlockers(Math.Max(1, level))),
        new("Plants", "icons/cards", level =>
        [
            Plant("None", Fitting("icons/trash"), default),
            .. from hero in Heroes
                from canChange in (bool[])[false, true] // to any hero of the deck, if this one is not in it
                select Plant($"{hero} {level}{(canChange ? "*" : "")}", Figure(hero, PictureSize), new(hero, canChange, level)),
        ]),
        new("Sprinkler", "board/sprinkler-basic", level =>
        [
            Sprinkler("From deck", "icons/cards", new(0, true, SprinklerType.Undefined, Math.Min(level, MostRings))),
            .. Enum.GetValues<SprinklerType>().Skip(1).Select(type =>
                Sprinkler(
                    $"{type} {Math.Min(level, MostRings)}", $"board/sprinkler-{type}".ToLowerInvariant(),
                    new(0, false, type, Math.Min(level, MostRings)))),
        ]),
        new("Farms", "board/farm-base", _ =>
        [
            .. Enumerable.Range(1, MostRings).Select(rings =>
                new Brush(
                    rings == 1 ? "1 ring" : $"{rings} rings", Ui.Sentence($"{rings}", 76),
                    (level, slot) => level.Resize(slot.Farm, (RingType)(rings - 1)))),
            new("Add one", Fitting("icons/plus"), (level, _) => level.AddFarm()) { IsAtOnce = true },
            new("Remove", Fitting("icons/trash"), (level, slot) => level.RemoveFarm(slot.Farm)),
        ]),
    ];

    /// <summary>With it, farms are also moved.</summary>
    public static LevelTool Farms => All[^1];

    /// <summary>
    /// Evaluated anew at each use, so the brushes follow the soldier table as it is when they are
    /// made.
    /// </summary>
    private static IEnumerable<SoldierType> Heroes => GameTables.OfTheGame.Soldiers.Infos.Select(info => info.type);

    /// <summary>
    /// Expects a level of at least 1, which the caller ensures. The two kinds of gift carry the
    /// level in different places: the one with gold has it in its content and is itself level 1,
    /// the one with a hero has it on the blocker, with 0 inside.
    /// </summary>
    private static IEnumerable<Brush> CreateBlockers(int level) =>
    [
        Blocker("None", "icons/trash", default),
        Blocker($"Rock {level}", "board/blocker-standard", new(BlockerType.Standard, level)),
        Blocker($"Gold {level}", "board/blocker-golden", new(BlockerType.Golden, level)),
        Blocker($"Mine {level}", "board/blocker-gold-mine", new(BlockerType.GoldMine, level)),
        Blocker($"Ice {level}", "board/blocker-frozen-1", new(BlockerType.Frozen, level)),
        Blocker($"Lock {level}", "board/blocker-lock", new(BlockerType.Lock, level)),
        Blocker("Gift: gold", "board/blocker-surprise", new(BlockerType.Surprise, 1, new(level, BlockerType.Golden, SoldierType.Undefined, false))),
        .. Heroes.Select(hero => Blocker($"Gift: {hero}", Ui.Area(Fitting("board/blocker-surprise"), Figure(hero, 70)),
            new(BlockerType.Surprise, level, new(0, BlockerType.Undefined, hero, false)))),
    ];

    /// <summary>
    /// A default soil, as "Plain" has it, makes Put clear the slot instead of adding an entry.
    /// </summary>
    private static Brush Soil(string name, string picture, SoilData soil) =>
        new(name, Fitting($"board/slot-middle-{picture}"), (level, slot) => level with { Soils = level.Soils.Put(slot, soil) });

    private static Brush Blocker(string name, string picture, BlockerData blocker) => Blocker(name, Fitting(picture), blocker);

    private static Brush Blocker(string name, SceneObject picture, BlockerData blocker) =>
        new(name, picture, (level, slot) => level with { Blockers = level.Blockers.Put(slot, blocker) });

    private static Brush Plant(string name, SceneObject picture, PrePlantData plant) =>
        new(name, picture, (level, slot) => level with { PrePlants = level.PrePlants.Put(slot, plant) });

    /// <summary>
    /// Sprinklers belong to a farm, so only the farm of the pressed slot counts.
    /// </summary>
    private static Brush Sprinkler(string name, string picture, SprinklerData sprinkler) =>
        new(name, Fitting(picture), (level, slot) => level.Put(slot.Farm, sprinkler));

    private static SceneObject Figure(SoldierType hero, float height) =>
        Ui.Area(Ui.Figure(hero.Figure(), height).CentreAt(PictureSize / 2, PictureSize)).Size(PictureSize);

    /// <summary>A picture of any shape, in a square.</summary>
    public static SceneObject Fitting(string picture, float side = PictureSize)
    {
        var image = Ui.Image(picture);
        // Scales by the longer side and so keeps the proportions: 200 by 100 with a side of 92
        // becomes 92 by 46.
        var size = image.Picture.Size * (side / MathF.Max(image.Picture.Size.X, image.Picture.Size.Y));
        return image.Size(size.X, size.Y);
    }
}
