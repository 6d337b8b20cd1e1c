using System.Runtime.InteropServices;
using SkiaSharp;
using Sproutmere.Engine;

namespace Sproutmere.Workbench;

/// <summary>
/// Measures how well a fight can be read. Twice a second it draws every fighter, plant, badge and bar by itself, and counts how much
/// of each lies behind those in front.
/// </summary>
public sealed class FightView(SilentGame game) : IDisposable
{
    private const float SecondsBetweenLooks = 0.5f;
    private const byte Solid = 128; // from this alpha on, something hides what is behind it
    private const float Lost = 0.4f; // a fighter of whom this much is hidden can't be recognised
    private const int FewestForWidth = 6; // fighters
    private const float FieldWidth = 14.4f; // world units, as broad as the screen
    private const float FieldTop = 12.5f; // world units; whoever is above is still arriving

    private static readonly Viewport Screen = new(270, 480);

    private readonly SKSurface _surface = SKSurface.Create(new SKImageInfo(Screen.PixelWidth, Screen.PixelHeight));
    private readonly Painter _painter = new();
    private readonly int[] _front = new int[Screen.PixelWidth * Screen.PixelHeight]; // the foremost fighter at each pixel, by its place in the order
    private readonly List<Shape> _shapes = [];
    private readonly List<float> _hiddenFighters = [];
    private readonly List<float> _hiddenPlants = [];
    private readonly List<float> _hiddenSigns = [];
    private readonly List<float> _widths = [];
    private double _nextLook;

    public ViewReport Report => new()
    {
        hiddenFighters = Percent(_hiddenFighters),
        lostFighters = Percent([.. _hiddenFighters.Select(hidden => hidden > Lost ? 1f : 0)]),
        hiddenPlants = Percent(_hiddenPlants),
        hiddenSigns = Percent(_hiddenSigns),
        widthUsed = Percent(_widths),
    };

    /// <summary>Called in each frame of a fight.</summary>
    public void Follow()
    {
        if (game.Loop.Time.Seconds < _nextLook)
            return;

        _nextLook = game.Loop.Time.Seconds + SecondsBetweenLooks;
        using var _ = game.Loop.Enter();
        game.Loop.Display.Arrange();
        var battle = game.Service<StageManager>().ActiveStage;
        _shapes.Clear();
        SoldierController[] fighters = [.. battle.PlayerSoldiers, .. battle.EnemySoldiers];
        foreach (var fighter in fighters)
            Trace(_hiddenFighters, fighter.Object.Get<Canvas>(), fighter.Figure.Rig.DrawBody);
        foreach (var plant in battle.SlotsManagers.SelectMany(board => board.GetPlants()))
        {
            var body = plant.Object.Get<Canvas>();
            Trace(_hiddenPlants, body, painter => Display.DrawTree(plant.Object.Find<PlantFigure>().Object, painter));
            foreach (var sign in plant.Object.FindAll<Canvas>().Where(canvas => canvas != body))
                Trace(_hiddenSigns, sign.Lifted ? sign : body, painter => Display.DrawTree(sign.Object, painter));
        }

        Count();
        NoteWidth([.. fighters.Select(fighter => fighter.Transform.Point).Where(point => point.Y < FieldTop).Select(point => point.X).Order()]);
    }

    public void Dispose()
    {
        _painter.Dispose();
        _surface.Dispose();
    }

    /// <param name="frame">With what it is drawn in the game.</param>
    private void Trace(List<float> results, Canvas frame, Action<Painter> draw)
    {
        if (!frame.IsActive)
            return;

        _surface.Canvas.Clear();
        _painter.Begin(_surface.Canvas, Screen.ToPixels);
        _painter.View = game.Loop.Display.Camera.View * Screen.ToPixels;
        draw(_painter);

        using var pixels = _surface.PeekPixels();
        var colors = MemoryMarshal.Cast<byte, uint>(pixels.GetPixelSpan());
        var traced = new List<int>();
        for (var i = 0; i < colors.Length; i++)
        {
            if (colors[i] >> 24 >= Solid)
                traced.Add(i);
        }

        if (traced.Count > 0)
            _shapes.Add(new(results, frame.Order, frame.Transform.Point.Y, traced));
    }

    private void Count()
    {
        // The game draws in the same order.
        _shapes.Sort((one, other) => (one.Order, -one.Foot).CompareTo((other.Order, -other.Foot)));
        Array.Fill(_front, -1);
        for (var i = 0; i < _shapes.Count; i++)
        {
            if (_shapes[i].Results != _hiddenFighters)
                continue;
            foreach (var pixel in _shapes[i].Pixels)
                _front[pixel] = i;
        }

        for (var i = 0; i < _shapes.Count; i++)
            _shapes[i].Results.Add((float)_shapes[i].Pixels.Count(pixel => _front[pixel] > i) / _shapes[i].Pixels.Count);
    }

    private void NoteWidth(float[] places)
    {
        if (places.Length >= FewestForWidth)
            _widths.Add((places[(int)(0.9f * (places.Length - 1))] - places[(int)(0.1f * (places.Length - 1))]) / FieldWidth);
    }

    private static float Percent(List<float> shares) => (float)Math.Round(100 * shares.DefaultIfEmpty().Average(), 1);

    /// <param name="Results">Where the hidden share belongs.</param>
    /// <param name="Order">Of its canvas in the world.</param>
    /// <param name="Foot">The height at which it stands. What stands lower is in front.</param>
    private readonly record struct Shape(List<float> Results, int Order, float Foot, List<int> Pixels);
}

/// <summary>What could be seen of a fight, in percent. The names are those of the printed line.</summary>
public sealed class ViewReport
{
    /// <summary>The part of a fighter that is behind others.</summary>
    public float hiddenFighters;

    /// <summary>Fighters of whom too little is left to recognise them.</summary>
    public float lostFighters;

    /// <summary>The part of a plant that is behind fighters.</summary>
    public float hiddenPlants;

    /// <summary>The same for the badges and water bars of plants.</summary>
    public float hiddenSigns;

    /// <summary>How much of the screen's width the middle four fifths of the fighters take up.</summary>
    public float widthUsed;
}
