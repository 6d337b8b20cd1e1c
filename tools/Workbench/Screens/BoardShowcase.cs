using System.Numerics;
using LevelEditor;
using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Workbench;

internal sealed class BoardShowcase : Showcase
{
    public override IEnumerable<ScreenState> States =>
    [
        State<BoardSample>(game => BoardSample.Open(game, BoardSample.Farm("meadow"))),
        State<BoardSample>("fight", game =>
        {
            BoardSample.Open(game, BoardSample.Farm("meadow"));
            game.Signals.Fire(new WaveStateSignal(WaveState.Playing));
            game.RunSeconds(2.2f);
        }),
        State<BoardSample>("plant-in-hand", game =>
        {
            BoardSample.Open(game, BoardSample.Farm("meadow"));
            BoardSample.Drag(game, new(RingType.Inner, 3), new(RingType.Middle, 5));
        }),
    ];
}

/// <summary>A field with a farm, as it is in a battle, but without its enemies.</summary>
public sealed class BoardSample : Component
{
    public static SceneObject Template() => new SceneObject("BoardSample").Add(new BoardSample());

    /// <summary>Brings a field to the game's screen.</summary>
    public static void Open(SilentGame game, LevelLayout layout)
    {
        game.Loop.Open(new("Board", () =>
            [Template(), CameraManager.Template(), BattleField.Template(), VFXManager.Template(), FloatingTextController.Template(), new SceneObject("Hand").Add(new DragDropController())],
            new CombatInstaller(), new PoolInstaller(), new BoardInstaller()));
        game.RunFrames(2);
        game.Signals.Fire(new GameStateSignal(GameState.Playing));
        game.Signals.Fire(new WaveStateSignal(WaveState.Constructing));
        game.Service<LevelProcedural>().GenerateLevel(layout, farm => farm.SetHealth(600));
        game.RunSeconds(1);
    }

    /// <summary>A farm with something of everything.</summary>
    public static LevelLayout Farm(string world)
    {
        var plants = new Dictionary<(RingType, int), (SoldierType, int)>
        {
            [(RingType.Outer, 6)] = (SoldierType.Carrot, 5),
            [(RingType.Middle, 6)] = (SoldierType.Tomato, 2),
            [(RingType.Outer, 7)] = (SoldierType.Corn, 2),
            [(RingType.Middle, 7)] = (SoldierType.Broccoli, 3),
            [(RingType.Inner, 7)] = (SoldierType.Carrot, 3),
            [(RingType.Middle, 5)] = (SoldierType.Carrot, 3),
            [(RingType.Inner, 5)] = (SoldierType.Garlic, 2),
            [(RingType.Outer, 4)] = (SoldierType.Broccoli, 1),
            [(RingType.Middle, 4)] = (SoldierType.Mushroom, 4),
            [(RingType.Inner, 3)] = (SoldierType.Carrot, 3),
            [(RingType.Inner, 1)] = (SoldierType.Tomato, 0),
            [(RingType.Middle, 2)] = (SoldierType.Corn, 1),
            [(RingType.Outer, 2)] = (SoldierType.Tomato, 3),
            [(RingType.Outer, 1)] = (SoldierType.Garlic, 10),
        };
        var blockers = new Dictionary<(RingType, int), BlockerData>
        {
            [(RingType.Outer, 0)] = new(BlockerType.Standard, 3),
            [(RingType.Outer, 3)] = new(BlockerType.Surprise, 2),
            [(RingType.Middle, 1)] = new(BlockerType.Frozen, 2),
            [(RingType.Middle, 3)] = new(BlockerType.Golden, 3),
        };
        var slots =
            from ring in new[] { RingType.Inner, RingType.Middle, RingType.Outer }
            from sector in Enumerable.Range(0, BoardShape.Sectors)
            let plant = plants.GetValueOrDefault((ring, sector))
            select new SlotData
            {
                ring = ring,
                index = sector,
                soil = new(sector == 0 && ring == RingType.Middle ? SoilType.Upgrade : SoilType.Standard, 2),
                blocker = blockers.GetValueOrDefault((ring, sector)),
                prePlant = new(plant.Item1, false, plant.Item2),
            };
        return new(world, [new(Vector2.Zero, RingType.Outer, [new(0, false, SprinklerType.Basic, 2)], [.. slots])]);
    }

    /// <summary>Takes the plant of a slot and holds it over another.</summary>
    public static void Drag(SilentGame game, (RingType Ring, int Sector) from, (RingType Ring, int Sector) to)
    {
        game.Loop.Input.MovePointer(PointOf(from));
        game.Loop.Input.Press();
        game.RunFrames(2);
        game.Loop.Input.MovePointer(PointOf(to));
        game.RunSeconds(0.5f);

        Vector2 PointOf((RingType Ring, int Sector) slot) =>
            game.Loop.Display.ToScreen(BoardShape.SlotPoint(slot.Ring, slot.Sector) - new Vector2(0, 0.1f));
    }

    private sealed class PoolInstaller : IInstaller
    {
        public void Install(Bindings bindings)
        {
            bindings.Single<DefaultSoldierPool>();
        }
    }
}
