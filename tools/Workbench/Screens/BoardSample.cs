using System.Numerics;
using LevelEditor;
using Sproutmere.Engine;
using TobHelper;

namespace Sproutmere.Workbench;

/// <summary>
/// A field with one farm, without enemies and offers. What stands there is written as in the tables of the levels:
/// <code>
/// var board = BoardSample.Open(game, "Carrot1=I3 M5", "Standard2=O0");
/// board.Drag("I3", "M5");
/// board.Drop();
/// </code>
/// </summary>
public sealed class BoardSample : Component
{
    private static readonly Vector2 Foot = new(0, -0.1f); // of a plant, as seen from the middle of its slot

    private SilentGame _game;

    public SlotsManager Board { get; private set; }

    public PlantSlot this[string slot] => Parse(slot) is var (ring, sector) ? Board.GetPlantSlot(ring, sector) : null;

    public static SceneObject Template() => new SceneObject("BoardSample").Add(new BoardSample());

    /// <param name="sprinkler">With the number of its pipes.</param>
    public static BoardSample Open(
        SilentGame game, string plants = "", string blockers = "", string soils = "", string sprinkler = "Basic:2", string world = "meadow", int rings = 3)
    {
        game.Loop.Open(new("Board", Build, new CombatInstaller(new BattleRules()), new BoardInstaller(), new SoldierPoolInstaller()));
        game.RunFrames(2);
        var sample = game.Loop.Scene.Find<BoardSample>();
        sample._game = game;
        game.Do(() =>
        {
            game.Signals.Fire(new GameStateSignal(GameState.Playing));
            game.Signals.Fire(new WaveStateSignal(WaveState.Constructing));
            game.Service<LevelProcedural>().GenerateLevel(Layout(plants, blockers, soils, sprinkler, world, rings), farm => farm.SetHealth(600));
            sample.Board = game.Loop.Scene.Find<SlotsManager>();
        });
        game.RunSeconds(0.5f);
        return sample;
    }

    /// <summary>Lets the sprinkler turn.</summary>
    public void Fight(float seconds)
    {
        _game.Do(() => _game.Signals.Fire(new WaveStateSignal(WaveState.Playing)));
        _game.RunSeconds(seconds);
    }

    /// <summary>Takes the plant of a slot and holds it over another.</summary>
    public void Drag(string from, string to)
    {
        PointAt(from);
        _game.Loop.Input.Press();
        _game.RunFrames(2);
        PointAt(to);
        _game.RunSeconds(0.3f);
    }

    /// <summary>Holds something new over a slot.</summary>
    public void Drag(PlaceableSettings settings, string to)
    {
        PointAt(to);
        _game.Loop.Input.Press();
        _game.Do(() => _game.Service<DragDropController>().ActivatePlaceable(settings));
        _game.RunSeconds(0.3f);
    }

    /// <summary>Presses what stands on a slot and lets it go at once.</summary>
    public void Tap(string slot)
    {
        PointAt(slot);
        _game.Loop.Input.Press();
        _game.RunFrames(2);
        _game.Loop.Input.Release();
        _game.RunFrames(2);
    }

    public void Drop()
    {
        _game.Loop.Input.Release();
        _game.RunSeconds(1);
    }

    private void PointAt(string slot)
    {
        var (ring, sector) = Parse(slot);
        _game.Loop.Input.MovePointer(_game.Loop.Display.ToScreen(Board.Transform.Point + BoardShape.SlotPoint(ring, sector) + Foot));
    }

    private static IEnumerable<SceneObject> Build() =>
    [
        Template(), CameraManager.Template(), BattleField.Template(), VFXManager.Template(), FloatingTextController.Template(),
        new SceneObject("Hand").Add(new DragDropController()),
    ];

    private static LevelLayout Layout(string plants, string blockers, string soils, string sprinkler, string world, int rings)
    {
        var (plantOf, blockerOf, soilOf) = (Read(plants, PrePlantData.Parse), Read(blockers, BlockerData.Parse), Read(soils, SoilData.Parse));
        var slots =
            from ring in Enumerable.Range(0, rings)
            from sector in Enumerable.Range(0, BoardShape.Sectors)
            let place = ((RingType)ring, sector)
            select new SlotData
            {
                ring = (RingType)ring,
                index = sector,
                soil = soilOf.GetValueOrDefault(place),
                blocker = blockerOf.GetValueOrDefault(place),
                prePlant = plantOf.GetValueOrDefault(place),
            };
        return new(world, [new(Vector2.Zero, (RingType)(rings - 1), [SprinklerData.Parse(sprinkler)], [.. slots])]);
    }

    private static Dictionary<(RingType, int), T> Read<T>(string text, Func<string, T> parse) => (
        from item in text.Split(';', StringSplitOptions.RemoveEmptyEntries)
        let parts = item.Split('=')
        from slot in parts[1].Split(' ')
        select (Parse(slot), parse(parts[0]))).ToDictionary();

    private static (RingType Ring, int Sector) Parse(string slot) => ((RingType)"IMO".IndexOf(slot[0]), slot[1] - '0');
}
