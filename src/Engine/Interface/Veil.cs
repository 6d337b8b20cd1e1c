using System.Numerics;

namespace Sproutmere.Engine;

/// <summary>Darkens what is behind but for some openings. Only there does the pointer get through.</summary>
public sealed class Veil : PointerArea
{
    private Hole[] _holes = [];

    public Color Color { get; set; } = Color.Parse("#2A1230AB");

    /// <summary>They follow the things that they show.</summary>
    public List<Opening> Openings { get; } = [];

    public override void Draw(Painter painter)
    {
        if (_holes.Length != Openings.Count)
            _holes = new Hole[Openings.Count];
        for (var i = 0; i < _holes.Length; i++)
        {
            var box = BoxOf(Openings[i]);
            _holes[i] = Openings[i].Shape is { } shape ? Hole.Of(shape, Stretch(shape, box)) : new Hole(box, Openings[i].Corner);
        }

        painter.DrawVeil(Rect.Box, Color, _holes, Rect.ToWorld);
    }

    protected internal override bool Covers(Vector2 worldPoint)
    {
        if (!base.Covers(worldPoint))
            return false;

        var point = Rect.FromWorld(worldPoint);
        foreach (var opening in Openings)
        {
            if (!opening.IsWindow && BoxOf(opening).Contains(point))
                return false;
        }

        return true;
    }

    private Box BoxOf(Opening opening)
    {
        if (!opening.Thing.Exists())
            return default;

        var box = opening.Thing.ScreenBox;
        if (opening.Size is { } size)
            box = Box.Around(box.Centre, size);
        return Box.Around(Rect.FromWorld(box.Centre), box.Size + new Vector2(2 * opening.Margin));
    }

    private static Matrix3x2 Stretch(Picture picture, Box box) =>
        Matrix3x2.CreateTranslation(picture.Pivot) * Matrix3x2.CreateScale(box.Size / picture.Size) * Matrix3x2.CreateTranslation(box.X, box.Y);
}

/// <summary>A hole in a <see cref="Veil"/> around a thing of the interface or, with a size, of the world.</summary>
public sealed record Opening(SceneObject Thing)
{
    public Vector2? Size { get; init; }
    public float Margin { get; init; }
    public float Corner { get; init; } = 24;

    /// <summary>Whether what lies behind it is only to be seen, and can't be pressed.</summary>
    public bool IsWindow { get; init; }

    /// <summary>A picture whose shape the hole has.</summary>
    public Picture? Shape { get; init; }
}
