using System.Numerics;

namespace Sproutmere.Engine;

/// <summary>A picture in the world, in its natural size, with its pivot where its object is.</summary>
public sealed class Sprite : Visual, IHasLook
{
    public Picture? Picture { get; set; }
    public Look Look { get; set; }

    internal override IEnumerable<Picture> Pictures => Picture == null ? [] : [Picture];

    public override bool IsSeenAt(Vector2 worldPoint) => Picture != null && Look.Alpha > 0 && Transform.ToWorld.GetDeterminant() != 0
        && Picture.IsPaintedAt((Transform.FromWorld(worldPoint) + Picture.Pivot) / Picture.Size);

    public override void Draw(Painter painter)
    {
        if (Picture != null && Look.Alpha > 0)
            painter.Draw(Picture, Transform.ToWorld, Look);
    }
}
