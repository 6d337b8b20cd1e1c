using System.Numerics;

namespace Sproutmere.Engine;

/// <summary>Shows a picture in a rectangle.</summary>
public sealed class Image : Visual, IHasLook
{
    public Picture? Picture { get; set; }

    /// <summary>Shown in place of the picture: a button while it is pressed.</summary>
    internal Picture? Instead { get; set; }

    public PictureFit Fit { get; set; }

    /// <summary>How much larger than painted the corners are of a picture that keeps them.</summary>
    public float CornerScale { get; set; } = 1;

    /// <summary>Moves the tiles left and down, counted in pictures: 1 looks like 0 again.</summary>
    public Vector2 TileShift { get; set; }

    /// <summary>From which side the picture is filled, for bars and round countdowns.</summary>
    public FillFrom FilledFrom { get; set; }

    /// <summary>From 0 to 1.</summary>
    public float Amount { get; set => field = Math.Clamp(value, 0, 1); } = 1;

    /// <summary>All that can be said about the drawing of a picture; the most usual parts also stand here on their own.</summary>
    public Look Look { get; set; }

    public Color Tint { get => Look.Tint; set => Look = Look with { Tint = value }; }
    public float Alpha { get => Look.Alpha; set => Look = Look with { Alpha = value }; }
    public float Grey { get => Look.Grey; set => Look = Look with { Grey = value }; }

    /// <summary>Covers the picture's shape with a colour; the alpha is the strength.</summary>
    public Color Flash { get => Look.Flash; set => Look = Look with { Flash = value }; }

    /// <summary>From 0 to 1 a band of light runs over the picture.</summary>
    public float Shine { get => Look.Shine; set => Look = Look with { Shine = value }; }

    internal override IEnumerable<Picture> Pictures => Picture == null ? [] : [Picture];

    public override bool IsSeenAt(Vector2 worldPoint)
    {
        if (Picture == null || Alpha <= 0 || !Rect.Contains(worldPoint))
            return false;
        if (Fit == PictureFit.Tile || Picture.Slices != null)
            return true;

        var box = BoxOf(Picture);
        return Picture.IsPaintedAt((Rect.FromWorld(worldPoint) - new Vector2(box.X, box.Y)) / box.Size);
    }

    public override void Draw(Painter painter)
    {
        var picture = Instead ?? Picture;
        if (picture == null || Alpha <= 0)
            return;

        if (Fit == PictureFit.Tile)
            DrawTiles(painter, picture);
        else if (picture.Slices != null)
            DrawSliced(painter, picture);
        else
            painter.Draw(picture, BoxOf(picture), Rect.ToWorld, Look, new(FilledFrom, Amount));
    }

    private void DrawSliced(Painter painter, Picture picture)
    {
        // A bar grows as a whole, so that its end stays round.
        var isBar = FilledFrom is FillFrom.Left or FillFrom.Right or FillFrom.Top or FillFrom.Bottom;
        var box = isBar ? FilledPart : Rect.Box;
        var painted = new Box(box.X / CornerScale, box.Y / CornerScale, box.Width / CornerScale, box.Height / CornerScale);
        var place = Matrix3x2.CreateScale(CornerScale) * Rect.ToWorld;
        painter.Draw(picture, painted, place, Look, isBar ? default : new(FilledFrom, Amount));
    }

    private void DrawTiles(Painter painter, Picture picture)
    {
        var box = Rect.Box;
        var shift = new Vector2(TileShift.X - MathF.Floor(TileShift.X), MathF.Ceiling(TileShift.Y) - TileShift.Y) * picture.Size;
        if (shift == Vector2.Zero)
        {
            painter.DrawTiled(picture, box, Rect.ToWorld, Look);
            return;
        }

        // The first tiles begin outside the box.
        painter.BeginClip(box, Rect.ToWorld);
        painter.DrawTiled(picture, new(box.X - shift.X, box.Y, box.Width + shift.X, box.Height + shift.Y), Rect.ToWorld, Look);
        painter.EndClip();
    }

    private Box BoxOf(Picture picture)
    {
        var box = Rect.Box;
        if (Fit == PictureFit.Stretch)
            return box;

        var scale = box.Size / picture.Size;
        return Box.Around(box.Centre, picture.Size * (Fit == PictureFit.Cover ? MathF.Max(scale.X, scale.Y) : MathF.Min(scale.X, scale.Y)));
    }

    private Box FilledPart
    {
        get
        {
            var box = Rect.Box;
            var filled = box.Size * Amount;
            return FilledFrom switch
            {
                FillFrom.Left => box with { Width = filled.X },
                FillFrom.Right => box with { X = box.Right - filled.X, Width = filled.X },
                FillFrom.Bottom => box with { Height = filled.Y },
                _ => box with { Y = box.Top - filled.Y, Height = filled.Y },
            };
        }
    }
}

/// <summary>How a picture without stretch margins lies in its rectangle. One with margins always fills it.</summary>
public enum PictureFit
{
    Whole, // as large as fits, in its own shape
    Cover, // as large as needed to leave nothing free, in its own shape
    Stretch,
    Tile,
}
