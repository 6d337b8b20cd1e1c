using System.Numerics;
using Sproutmere.Engine;

namespace Sproutmere.Workbench;

/// <summary>As much as a battle ever shows at once, and a list on top of it: the measure for the engine alone.</summary>
internal sealed class Crowd : Component
{
    private const int Fighters = 70;
    private const int Plants = 24;
    private const int Numbers = 60; // that rise and count, as damage does
    private const int Names = 40; // that stand still
    private const int Streams = 60;
    private const float FighterScale = 0.5f; // of figures on the field

    private static readonly string[] Cast = ["carrot", "tomato", "corn", "broccoli", "garlic", "mushroom", "farmer", "grocer", "chef", "sumo"];

    private static readonly string[] Effects = ["smoke", "burning", "healing", "boosted", "poisoned"];

    private readonly List<Transform> _walkers = [];
    private readonly List<Label> _numbers = [];
    private ScrollView _list;

    public static SilentGame Open()
    {
        var game = new SilentGame();
        game.Loop.Open(new("Crowd", () => [.. World(), Ui.Canvas(0, Interface())]));
        game.RunSeconds(3); // until as many particles come as go
        return game;
    }

    private static IEnumerable<SceneObject> World()
    {
        yield return At(new SceneObject("Field").Add(new Sprite { Picture = Art.Get("board/field"), Layer = -1 }), Screen.Centre);
        for (var i = 0; i < Plants; i++)
            yield return Figure(Cast[i % 6], new(170 + i % 6 * 150, 500 + i / 6 * 140));
        for (var i = 0; i < Streams; i++)
        {
            var stream = new Engine.Effect(Effects[i % Effects.Length]) { PlaysWhenShown = true, Order = 1 };
            yield return At(new SceneObject("Stream").Add(stream), new(100 + i % 10 * 95, 600 + i / 10 * 180));
        }
    }

    private static SceneObject Interface() => Ui.View<Crowd>(crowd =>
    {
        var area = Ui.Area();
        for (var i = 0; i < Names; i++)
            area.With(Ui.Label($"Level {i + 1}", 28).CentreAt(130 + i % 5 * 205, 150 + i / 5 * 60));
        for (var i = 0; i < Numbers; i++)
        {
            var number = Ui.Label("", 40).CentreAt(90 + i % 10 * 100, 700 + i / 10 * 90);
            crowd._numbers.Add(number);
            area.With(number);
        }

        var rows = Ui.Column(12);
        for (var i = 0; i < 40; i++)
        {
            var button = Ui.Button("ui/button-gold", Ui.Label("Buy")).Size(200, 90);
            rows.With(Ui.ListRow(120, Ui.Image("icons/hammer").Size(80), Ui.Label($"Hammer {i + 1}").Grow(), button).Width(900));
        }

        return area.With((crowd._list = Ui.Scroll(rows)).Size(900, 480).At(bottom: 20));
    });

    protected override void OnStarted()
    {
        for (var i = 0; i < Fighters; i++)
        {
            var fighter = Figure(Cast[i % Cast.Length], new(i * 53 % 1080, 420 + i * 97 % 1200));
            fighter.Get<Animator>().IsMoving = true;
            _walkers.Add(Scene.Add(fighter).Transform);
        }
    }

    protected override void OnUpdate()
    {
        var seconds = Loop.Time.Delta;
        foreach (var walker in _walkers)
            walker.LocalPoint = new((walker.LocalPoint.X + 60 * seconds) % Screen.Width, walker.LocalPoint.Y);

        var time = (float)Loop.Time.Seconds;
        for (var i = 0; i < _numbers.Count; i++)
            _numbers[i].Rect.AnchoredPosition += new Vector2(0, MathF.Cos(time * 3 + i) * 80 * seconds);
        _numbers[(int)(Loop.Time.Frame % _numbers.Count)].Number = (int)(Loop.Time.Frame % 1000);
        _list.NormalizedPosition = new(0, 0.5f + 0.5f * MathF.Cos(time));
    }

    private static SceneObject Figure(string name, Vector2 place)
    {
        var figure = new SceneObject(name).Add(new Rig { Character = Engine.Cast.Get(name) }).Object;
        figure.Add<Animator>();
        figure.Transform.LocalScale = new(FighterScale);
        return At(figure, place);
    }

    private static SceneObject At(SceneObject thing, Vector2 place)
    {
        thing.Transform.LocalPoint = place;
        return thing;
    }
}
