using System.Numerics;

namespace Sproutmere.Engine;

/// <summary>
/// The first time that something is drawn in a new way, the graphics card needs a new program and the frame waits for it.
/// So while the game loads, each frame tries one of these ways invisibly.
/// </summary>
partial class Painter
{
    private static readonly Box Spot = new(0, 0, 40, 40);
    private static readonly Matrix3x2 Turned = Matrix3x2.CreateRotation(0.1f);

    private static readonly Action<Painter, Picture>[] Ways =
    [
        (painter, picture) => painter.Draw(picture, Turned),
        (painter, picture) => painter.Draw(picture, Turned, new Look { Alpha = 0.5f }),
        (painter, picture) => painter.Draw(picture, Turned, new Look { Tint = Color.Parse("#FF8080") }),
        (painter, picture) => painter.Draw(picture, Turned, new Look { Flash = Color.White.WithAlpha(0.5f) }),
        (painter, picture) => painter.Draw(picture, Turned, new Look { Grey = 1 }),
        (painter, picture) => painter.Draw(picture, Turned, new Look { Additive = true }),
        (painter, picture) => painter.Draw(picture, Turned, new Look { Shine = 0.5f }),
        (painter, picture) => painter.Draw(picture, Spot, Turned, default, new(FillFrom.TopClockwise, 0.4f)),
        (painter, picture) => painter.Draw([new(picture, Vector2.Zero, 0, 1, Color.White)], Turned, additive: true),
        (painter, picture) => painter.DrawOutline(picture, Turned, Color.White),
        (painter, _) => painter.DrawBox(Spot, Color.White, Turned),
        (painter, _) => painter.DrawBox(Spot, Color.White, Turned, corner: 10),
        (painter, _) => painter.DrawBox(Spot, Color.White, Turned, corner: 10, lineWidth: 4),
        (painter, picture) => painter.DrawVeil(Spot, Color.White, [Hole.Circle(new(20), 10), Hole.Of(picture, Turned)], Turned),
        (painter, picture) =>
        {
            painter.BeginClip(Spot, Turned, corner: 10);
            painter.Draw(picture, Turned);
            painter.EndClip();
        },
    ];

    private static readonly Picture Prop = new("rehearsal", new PictureFile(null, new(0, 0, 40, 40), 0));

    private readonly DrawnPicture _stage = new(Spot);
    private int _waysTried;

    private void Rehearse()
    {
        if (_card == null || _waysTried == Ways.Length)
            return;

        _stage.Refresh();
        BeginPicture(_stage);
        Ways[_waysTried++](this, Prop);
        EndPicture();
    }
}
